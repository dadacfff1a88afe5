using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Vineyard.Server;

/// <summary>
/// The SQLite file: one connection under one lock. When a write returns it is on the disk.
/// Statements are interpolated strings whose values become parameters, never text.
/// </summary>
sealed class Store : IDisposable
{
    readonly Lock gate = new();
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    bool inTransaction;

    public Store(Settings settings)
    {
        var path = Path.Combine(Directory.CreateDirectory(settings.Data).FullName, "server.db");
        if (!OperatingSystem.IsWindows() && !File.Exists(path))
            new FileStream(path, new FileStreamOptions
            {
                Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite,
            }).Dispose();

        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true, DefaultTimeout = 2 }.ToString());
        connection.Open();
        connection.CreateFunction("upper", (string? text) => text?.ToUpperInvariant(), isDeterministic: true);     // SQLite's own stops at Z
        Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");

        var version = Count($"PRAGMA user_version");
        if (version > Schema.Steps.Length)
            throw new IOException($"{path} was written by a newer server.");
        for (; version < Schema.Steps.Length; version++)
            Script($"BEGIN; {Schema.Steps[version]} PRAGMA user_version = {version + 1}; COMMIT");
    }

    /// <summary>All that the work writes, or nothing of it; and nobody else reads or writes meanwhile. May be nested.</summary>
    public T Atomically<T>(Func<T> work)
    {
        lock (gate)
        {
            if (inTransaction)
                return work();

            Run($"BEGIN");
            inTransaction = true;
            try
            {
                var result = work();
                Run($"COMMIT");
                return result;
            }
            catch
            {
                // A full disk may have ended the transaction already.
                if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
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
            return Command(sql).ExecuteNonQuery();
    }

    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        lock (gate)
        {
            using var reader = Command(sql).ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }
    }

    public int Count(FormattableString sql) => Rows(sql, row => row.GetInt32(0))[0];

    public List<Guid> Ids(FormattableString sql) => Rows(sql, row => row.GetGuid(0));

    /// <summary>The records whose JSON stands in the first column.</summary>
    public List<T> Records<T>(FormattableString sql) => Rows(sql, row => row.GetString(0)).ConvertAll(json => JsonHelper.Deserialize<T>(json)!);

    public void Dispose()
    {
        lock (gate)
            connection.Dispose();
    }

    SqliteCommand Command(FormattableString sql)
    {
        if (!prepared.TryGetValue(sql.Format, out var command))
        {
            object[] names = [.. Enumerable.Range(0, sql.ArgumentCount).Select(index => $"$p{index}")];
            prepared[sql.Format] = command = new(string.Format(CultureInfo.InvariantCulture, sql.Format, names), connection);
        }

        command.Parameters.Clear();
        foreach (var (index, value) in sql.GetArguments().Index())
            command.Parameters.AddWithValue($"$p{index}", value ?? DBNull.Value);
        return command;
    }

    void Script(string statements)
    {
        using var command = new SqliteCommand(statements, connection);
        command.ExecuteNonQuery();
    }
}
