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
    ];
}
