namespace Vineyard.Server;

/// <summary>The store's tables. A change is one more step at the end: stores in use have run the earlier ones.</summary>
static class Schema
{
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE settings (name TEXT PRIMARY KEY, value BLOB NOT NULL);

        CREATE TABLE accounts (
            id TEXT PRIMARY KEY, email TEXT NOT NULL UNIQUE, password TEXT NOT NULL, name TEXT NOT NULL UNIQUE COLLATE NOCASE,
            rating INTEGER, profile TEXT NOT NULL);
        CREATE INDEX accounts_by_rating ON accounts (rating DESC, name) WHERE rating IS NOT NULL;

        CREATE TABLE refresh_tokens (digest BLOB PRIMARY KEY, account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, expires INTEGER NOT NULL);
        CREATE TABLE queue (account TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, wanted INTEGER NOT NULL, since INTEGER NOT NULL);

        CREATE TABLE games (id TEXT PRIMARY KEY, stage INTEGER NOT NULL, setup TEXT NOT NULL, summary TEXT NOT NULL, awaited TEXT, computer INTEGER NOT NULL);
        CREATE TABLE messages (game TEXT REFERENCES games ON DELETE CASCADE, number INTEGER, json TEXT NOT NULL, PRIMARY KEY (game, number));
        CREATE TABLE seats (
            account TEXT REFERENCES accounts ON DELETE CASCADE, game TEXT REFERENCES games ON DELETE CASCADE,
            state INTEGER NOT NULL, replay INTEGER NOT NULL DEFAULT 1, PRIMARY KEY (account, game));
        CREATE INDEX seats_by_game ON seats (game);

        CREATE TABLE chat (thread TEXT, number INTEGER, json TEXT NOT NULL, PRIMARY KEY (thread, number));
        """,
        """
        CREATE TABLE friends (
            account TEXT REFERENCES accounts ON DELETE CASCADE, other TEXT REFERENCES accounts ON DELETE CASCADE,
            stance INTEGER NOT NULL, PRIMARY KEY (account, other));
        CREATE INDEX friends_by_other ON friends (other);

        CREATE TABLE read_marks (account TEXT REFERENCES accounts ON DELETE CASCADE, thread TEXT, number INTEGER NOT NULL, PRIMARY KEY (account, thread));
        CREATE TABLE notices (id TEXT PRIMARY KEY, account TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, about TEXT NOT NULL, json TEXT NOT NULL);
        CREATE INDEX notices_by_account ON notices (account);

        CREATE TABLE lobbies (id TEXT PRIMARY KEY, json TEXT NOT NULL);
        CREATE TABLE watchers (
            lobby TEXT REFERENCES lobbies ON DELETE CASCADE, account TEXT REFERENCES accounts ON DELETE CASCADE, PRIMARY KEY (lobby, account));
        CREATE TABLE tournaments (id TEXT PRIMARY KEY, json TEXT NOT NULL, ended INTEGER);
        """,

        // Not unique, since stores may hold names that differ only in the case of letters beyond Z: the column's own rule knows no others.
        "CREATE INDEX accounts_by_name ON accounts (upper(name));",

        "ALTER TABLE games ADD COLUMN ahead INTEGER NOT NULL DEFAULT 0;",

        // In .NET's ticks.
        """
        ALTER TABLE tournaments ADD COLUMN changed INTEGER NOT NULL DEFAULT 0;
        UPDATE tournaments SET changed = unixepoch() * 10000000 + 621355968000000000;
        """,

        // From where each token was last used, as a digest.
        "ALTER TABLE refresh_tokens ADD COLUMN home BLOB;",

        // All that is looked for while nobody else can write. A thread of two friends is called by their ids.
        """
        DELETE FROM chat WHERE thread = 'globalchat' AND number <= (SELECT max(number) FROM chat WHERE thread = 'globalchat') - 100;
        CREATE INDEX chat_by_sender ON chat (json ->> '$.Sender');
        CREATE INDEX chat_by_second_friend ON chat (substr(thread, 37));
        CREATE INDEX read_marks_by_thread ON read_marks (thread);
        CREATE INDEX read_marks_by_second_friend ON read_marks (substr(thread, 37));
        CREATE INDEX seats_by_state ON seats (account, state);
        CREATE INDEX watchers_by_account ON watchers (account);
        CREATE INDEX refresh_tokens_by_account ON refresh_tokens (account);
        CREATE INDEX refresh_tokens_by_expiry ON refresh_tokens (expires);
        """,

        // Of lobbies and tournaments.
        """
        CREATE TABLE members (account TEXT, place TEXT, PRIMARY KEY (account, place)) WITHOUT ROWID;
        CREATE INDEX members_by_place ON members (place);
        INSERT OR IGNORE INTO members SELECT upper(value), lobbies.id FROM lobbies, json_each(lobbies.json, '$.Slots');
        INSERT OR IGNORE INTO members SELECT upper(value), lobbies.id FROM lobbies, json_each(lobbies.json, '$.Invites');
        INSERT OR IGNORE INTO members SELECT upper(value ->> '$.Id'), tournaments.id FROM tournaments, json_each(tournaments.json, '$.PlayGroup.Participants');
        """,

        // Nearly all games that were ever played have ended, and are kept for ever.
        """
        CREATE INDEX unfinished_games ON games (id) WHERE stage <> 2;
        CREATE INDEX tournaments_by_end ON tournaments (ended);
        CREATE TABLE packed_messages (game TEXT PRIMARY KEY REFERENCES games ON DELETE CASCADE, json BLOB NOT NULL);
        """,

        // Leads to the index of the others, which no other words would.
        "CREATE VIEW unfinished AS SELECT * FROM games INDEXED BY unfinished_games WHERE stage <> 2;",

        // As Accounts.IsTaken writes it, and without a function that only the server knows: backups are made by SQLite's own program.
        "CREATE INDEX accounts_by_look ON accounts (upper(replace(replace(replace(name, 'I', '1'), 'l', '1'), '0', 'O')));",

        // The sqlite3 of an older system doesn't know "->>", and couldn't copy the store.
        """
        DROP INDEX chat_by_sender;
        CREATE INDEX chat_by_sender ON chat (json_extract(json, '$.Sender'));
        """,

        // Until then their weeks ran by the machine's clock. Where the server often stands still, that is far ahead of the games' time.
        """
        UPDATE tournaments SET ended = ended + value - unixepoch() * 10000000 - 621355968000000000 FROM settings WHERE name = 'game time' AND ended > value;
        UPDATE tournaments SET changed = value FROM settings WHERE name = 'game time' AND changed > value;
        UPDATE lobbies SET json = json_set(json, '$.LastModified', strftime('%Y-%m-%dT%H:%M:%SZ', value / 10000000 - 62135596800, 'unixepoch'))
        FROM settings WHERE name = 'game time';
        """,
    ];
}
