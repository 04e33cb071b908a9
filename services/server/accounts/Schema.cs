namespace Services;

/// <summary>Creates and upgrades the tables of the accounts. A change is a new step at the end; old steps must never change.</summary>
static class Schema
{
    /// <summary>The steps in order. A file's version is the number of steps that it has had.</summary>
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY AUTOINCREMENT, -- never used again: a session may outlive its account
            login_key TEXT NOT NULL UNIQUE,
            token_hash BLOB NOT NULL,
            created INTEGER NOT NULL,
            stage INTEGER NOT NULL DEFAULT 1,
            last_report INTEGER NOT NULL DEFAULT 0,
            sns_id TEXT NOT NULL DEFAULT '',
            attendance BLOB
        ) STRICT;
        CREATE TABLE balances (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            item INTEGER NOT NULL,
            count INTEGER NOT NULL,
            PRIMARY KEY (account, item)
        ) STRICT, WITHOUT ROWID;
        CREATE TABLE solids (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            kind TEXT NOT NULL,
            stamp INTEGER NOT NULL,
            body BLOB NOT NULL,
            PRIMARY KEY (account, kind)
        ) STRICT;
        CREATE TABLE prepared_payments (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            product TEXT NOT NULL,
            coins INTEGER NOT NULL,
            PRIMARY KEY (account, product)
        ) STRICT;
        CREATE TABLE payments (
            account INTEGER REFERENCES accounts ON DELETE SET NULL, -- a receipt stays spent when its account goes
            product TEXT NOT NULL,
            receipt_hash BLOB UNIQUE
        ) STRICT;
        CREATE TABLE mails (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            body BLOB NOT NULL
        ) STRICT;
        CREATE TABLE friends (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            friend INTEGER NOT NULL,
            asked INTEGER NOT NULL DEFAULT 0,
            sent INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (account, friend)
        ) STRICT;
        """,
        """
        CREATE TABLE offerwall_days (day INTEGER PRIMARY KEY) STRICT; -- those that are paid; they outlast the account
        """,
        """
        ALTER TABLE accounts ADD COLUMN early_login INTEGER;
        """,
        """
        ALTER TABLE friends ADD COLUMN answers_at INTEGER; -- in ticks, while a heart is owed
        ALTER TABLE accounts ADD COLUMN neighbours_day INTEGER NOT NULL DEFAULT 0; -- the last on which they have written
        CREATE TABLE game_mails (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            content TEXT NOT NULL,
            PRIMARY KEY (account, content)
        ) STRICT;
        """,
        """
        ALTER TABLE accounts ADD COLUMN last_login INTEGER NOT NULL DEFAULT 0; -- the later, the higher; no time, since clocks can be set
        """,
        """
        CREATE TABLE deliveries (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            item INTEGER NOT NULL,
            name TEXT NOT NULL, -- of a costume or a kind of purchase
            count INTEGER NOT NULL,
            PRIMARY KEY (account, item, name)
        ) STRICT, WITHOUT ROWID;
        """,
        """
        CREATE TABLE gift_times (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            gift TEXT NOT NULL,
            at INTEGER NOT NULL -- in ticks
        ) STRICT;
        INSERT INTO gift_times SELECT account, 'asked ' || friend, asked & 0x3FFFFFFFFFFFFFFF FROM friends WHERE asked != 0;
        INSERT INTO gift_times SELECT account, 'sent ' || friend, sent & 0x3FFFFFFFFFFFFFFF FROM friends WHERE sent != 0;
        INSERT INTO gift_times SELECT id, 'neighbours', neighbours_day * 864000000000 FROM accounts WHERE neighbours_day != 0;
        ALTER TABLE friends DROP COLUMN asked;
        ALTER TABLE friends DROP COLUMN sent;
        ALTER TABLE accounts DROP COLUMN neighbours_day;
        """,
        """
        ALTER TABLE mails ADD COLUMN dismissed INTEGER NOT NULL DEFAULT 0; -- 1 once the player was told that it has expired
        """,
        """
        ALTER TABLE accounts ADD COLUMN calendar INTEGER NOT NULL DEFAULT 0; -- in ticks, like the next one
        ALTER TABLE accounts ADD COLUMN clock INTEGER NOT NULL DEFAULT 0;
        UPDATE accounts SET calendar = coalesce(early_login, created) & 0x3FFFFFFFFFFFFFFF;
        """,
        """
        ALTER TABLE accounts ADD COLUMN leaps INTEGER NOT NULL DEFAULT 0;
        """,
        """
        CREATE TABLE clock (latest INTEGER NOT NULL, lead INTEGER NOT NULL) STRICT; -- the only row has ticks and days, see GameClock
        INSERT INTO clock SELECT coalesce(max(calendar), 0), 0 FROM accounts;
        ALTER TABLE accounts DROP COLUMN calendar;
        ALTER TABLE accounts DROP COLUMN clock;
        ALTER TABLE accounts DROP COLUMN leaps;
        DELETE FROM mails WHERE dismissed;
        ALTER TABLE mails DROP COLUMN dismissed;
        ALTER TABLE friends ADD COLUMN asked INTEGER NOT NULL DEFAULT 0; -- in ticks, like the next one
        ALTER TABLE friends ADD COLUMN sent INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE accounts ADD COLUMN neighbours_day INTEGER NOT NULL DEFAULT 0; -- the last on which they have written
        UPDATE friends SET
            asked = (SELECT coalesce(max(at), 0) FROM gift_times WHERE account = friends.account AND gift = 'asked ' || friend),
            sent = (SELECT coalesce(max(at), 0) FROM gift_times WHERE account = friends.account AND gift = 'sent ' || friend);
        UPDATE accounts SET neighbours_day =
            (SELECT coalesce(max(at), 0) / 864000000000 FROM gift_times WHERE account = accounts.id AND gift = 'neighbours');
        DROP TABLE gift_times;
        """,
    ];
}
