/*
 * Opens the server's database, brings its tables up to date and runs its statements. Writes go
 * through the writer connection while the gate is held, and Atomically joins several into one
 * transaction. Rows sends a SELECT to a pooled read-only connection, unless the thread holds the
 * gate; Count, Ids and Records build on it. Each Connection keeps its prepared commands by the
 * format of the interpolated string. The lock file is taken before the database is touched and
 * released last.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Vineyard.Server;

/// <summary>
/// The SQLite file. One connection writes, under one lock; others read beside it, and wait for nobody. When a write returns it is on
/// the disk. Statements are interpolated strings whose values become parameters, never text.
/// </summary>
sealed class Store : IDisposable
{
    const int ReadOnly = 8, Corrupt = 11, CantOpen = 14, NoDatabase = 26;

    readonly string path;
    readonly FileStream ownership;
    readonly Lock gate = new();
    readonly Connection writer;
    readonly ConcurrentBag<Connection> readers = [];
    readonly SemaphoreSlim freeReaders = new(2 * Environment.ProcessorCount);
    /// <summary>
    /// Read and set only under the gate, so a thread that finds it true is inside its own
    /// transaction.
    /// </summary>
    bool inTransaction;

    public Store(Settings settings)
    {
        var folder = Directory.CreateDirectory(settings.Data).FullName;
        path = Path.Combine(folder, "server.db");
        ownership = Own(folder);
        try
        {
            // The writer's mode doesn't create files, so an empty one is made first with private
            // permissions. SQLite takes it for a new database of version 0.
            if (!File.Exists(path))
                PrivateFile.Create(path).Dispose();
            writer = new(path, SqliteOpenMode.ReadWrite);
            // The write-ahead log lets readers go on during a write, and FULL syncs it at each
            // commit.
            writer.Script("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");

            var version = Count($"PRAGMA user_version");
            if (version > Schema.Steps.Length)
                throw new IOException($"{path} was written by a newer server. Start that, or put a backup from before it in its place.");
            // The version counts the steps that have run: at 3, Steps[3] is next. Step and new
            // number share a transaction, so a crash between them can't make a step run twice.
            for (; version < Schema.Steps.Length; version++)
                writer.Script($"BEGIN; {Schema.Steps[version]} PRAGMA user_version = {version + 1}; COMMIT");
            var known = GameLogicController.NewestVersion;
            // Only unfinished games matter here, and the view exists only once the steps above
            // have run.
            if (Count($"SELECT EXISTS (SELECT * FROM unfinished WHERE setup ->> '$.Record.Version' > {known})") > 0)
                throw new IOException($"{path} holds games with newer rules. Start the newer server, or put a backup from before it in its place.");
        }
        catch (Exception exception)
        {
            // Null if the failure came before the connection was open.
            writer?.Dispose();
            ownership.Dispose();
            if (exception is SqliteException { SqliteErrorCode: Corrupt or NoDatabase })
                throw new IOException($"{path} is damaged. Put a backup in its place.", exception);
            if (exception is SqliteException { SqliteErrorCode: ReadOnly or CantOpen })
                throw new IOException($"{path} can't be written. Does it belong to the server's account?", exception);
            throw;
        }
    }

    /// <summary>Those that have run under the lock. While one does, nobody else's turn is stored.</summary>
    public List<string> Statements
    {
        get
        {
            lock (gate)
                return writer.Statements;
        }
    }

    /// <summary>All that the work writes, or nothing of it; and nobody else writes meanwhile. May be nested.</summary>
    public T Atomically<T>(Func<T> work)
    {
        lock (gate)
        {
            // The lock lets its own thread in again. Nested work joins the outer transaction, and
            // only the outermost call commits or rolls back; if the caller swallows a nested
            // failure, what was written before it stays.
            if (inTransaction)
                return work();

            Run($"BEGIN");
            inTransaction = true;
            try
            {
                var result = work();
                // Inside the try, so a failed commit is rolled back too.
                Run($"COMMIT");
                return result;
            }
            catch
            {
                // A full disk may have ended the transaction already.
                if (SQLitePCL.raw.sqlite3_get_autocommit(writer.Handle) == 0)
                    Run($"ROLLBACK");
                throw;
            }
            finally
            {
                inTransaction = false;
            }
        }
    }

    public void Atomically(Action work) => Atomically(() =>
    {
        work();
        return true;
    });

    /// <summary>Gives the number of rows that changed.</summary>
    public int Run(FormattableString sql)
    {
        lock (gate)
            return writer.Command(sql).ExecuteNonQuery();
    }

    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        // Within a transaction only its own connection sees what it has written.
        if (gate.IsHeldByCurrentThread || !sql.Format.AsSpan().TrimStart().StartsWith("SELECT"))
            lock (gate)
                return writer.Rows(sql, read);

        freeReaders.Wait();
        // A connection is opened only with a permit in hand and no idle one left, so there are
        // never more than permits: 16 on 8 processors.
        if (!readers.TryTake(out var reader))
            reader = new(path, SqliteOpenMode.ReadOnly);
        try
        {
            return reader.Rows(sql, read);
        }
        finally
        {
            // Put back before the permit is released, or the next thread could find the bag empty
            // and open one more.
            readers.Add(reader);
            freeReaders.Release();
        }
    }

    /// <summary>
    /// The statement must give a row, as count(*) and EXISTS do; with none, the index throws.
    /// </summary>
    public int Count(FormattableString sql) => Rows(sql, row => row.GetInt32(0))[0];

    public List<Guid> Ids(FormattableString sql) => Rows(sql, row => row.GetGuid(0));

    /// <summary>The records whose JSON stands in the first column.</summary>
    public List<T> Records<T>(FormattableString sql) => Rows(sql, row => row.GetString(0)).ConvertAll(json => JsonHelper.Deserialize<T>(json)!);

    public void Dispose()
    {
        // The bag holds only idle readers, so reads must have ended before this call.
        foreach (var reader in readers)
            reader.Dispose();
        freeReaders.Dispose();
        lock (gate)
            writer.Dispose();
        ownership.Dispose();
    }

    static FileStream Own(string folder)
    {
        try
        {
            // The open handle is the lock, not the file's existence: it ends with the process,
            // even after a crash, and the file left behind does no harm.
            return new(Path.Combine(folder, "server.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception)
        {
            throw new IOException($"Another server works with the data in {folder}.", exception);
        }
    }

    /// <summary>With the statements that it has prepared.</summary>
    sealed class Connection : IDisposable
    {
        readonly SqliteConnection connection;
        readonly Dictionary<string, SqliteCommand> prepared = [];

        public Connection(string path, SqliteOpenMode mode)
        {
            // SQLite leaves foreign keys off by default, and the cascades in the schema need them.
            // Without pooling, disposing really closes the file.
            connection = new(
                new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, Pooling = false, ForeignKeys = true, DefaultTimeout = 2 }.ToString());
            connection.Open();
            // Indexes use this function, so it must be declared deterministic and give the same
            // results on every connection.
            connection.CreateFunction("upper", (string? text) => text?.ToUpperInvariant(), isDeterministic: true);     // SQLite's own stops at Z
        }

        public SQLitePCL.sqlite3? Handle => connection.Handle;
        public List<string> Statements => [.. prepared.Values.Select(command => command.CommandText)];

        public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
        {
            using var reader = Command(sql).ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }

        /// <summary>
        /// The command is shared by all calls with the same format, so its result must be read to
        /// the end before the next such call.
        /// </summary>
        public SqliteCommand Command(FormattableString sql)
        {
            if (!prepared.TryGetValue(sql.Format, out var command))
            {
                // "account = {0}" becomes "account = $p0": the text stays the same for all values,
                // and can serve as the key.
                object[] names = [.. Enumerable.Range(0, sql.ArgumentCount).Select(index => $"$p{index}")];
                prepared[sql.Format] = command = new(string.Format(CultureInfo.InvariantCulture, sql.Format, names), connection);
            }

            command.Parameters.Clear();
            foreach (var (index, value) in sql.GetArguments().Index())
                command.Parameters.AddWithValue($"$p{index}", value ?? DBNull.Value);
            return command;
        }

        /// <summary>
        /// Runs several statements at once, uncached and without parameters, so values in the text
        /// stand there literally.
        /// </summary>
        public void Script(string statements)
        {
            using var command = new SqliteCommand(statements, connection);
            command.ExecuteNonQuery();
        }

        public void Dispose() => connection.Dispose();
    }
}
