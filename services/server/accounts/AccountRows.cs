/*
 * Maps an account to one row of the accounts table plus one balance row per counted kind of item.
 * Loading builds an Account from both, the caller changes it in memory, and nothing is kept until
 * Save writes it back. These methods open no transaction themselves, so callers wrap them in
 * Database.Transact to have their several statements take effect together.
 */
using System.Security.Cryptography;
using System.Text;
using Varnok.Protocol;

namespace Services;

/// <summary>Reads and writes an <see cref="Account"/> in the database.</summary>
static class AccountRows
{
    /// <summary>The id of the account with a login key; 0 when there is none.</summary>
    public static long FindAccount(this Database database, string loginKey) =>
        database.Number("SELECT id FROM accounts WHERE login_key = ?1", loginKey);

    /// <summary>
    /// The INSERT must come first, because Save only updates an existing accounts row. The new
    /// Account brings the starting stage, attendance and balances from its constructor; its unset
    /// CreatedUtc does no harm, as Save doesn't write that column.
    /// </summary>
    public static long CreateAccount(this Database database, string loginKey, string token, DateTime utcNow)
    {
        var id = database.Number(
            "INSERT INTO accounts (login_key, token_hash, created) VALUES (?1, ?2, ?3) RETURNING id", loginKey, Hash(token), utcNow.ToBinary());
        database.Save(new Account { Id = id });
        return id;
    }

    /// <summary>
    /// False also when no account has the id, since the list pattern needs exactly one row.
    /// </summary>
    public static bool IsTokenOf(this Database database, long id, string token) =>
        database.Query("SELECT token_hash FROM accounts WHERE id = ?1", row => row.GetFieldValue<byte[]>(0), id) is [var known]
        && CryptographicOperations.FixedTimeEquals(known, Hash(token));

    public static Account? LoadAccount(this Database database, long id)
    {
        const string ACCOUNT = """
            SELECT created, stage, last_report, sns_id, attendance, early_login FROM accounts WHERE id = ?1
            """;
        var found = database.Query(ACCOUNT, row => new Account
        {
            Id = id,
            CreatedUtc = DateTime.FromBinary(row.GetInt64(0)),
            StageNumber = row.GetInt32(1),
            LastReportId = row.GetInt64(2),
            SnsId = row.GetString(3),
            Attendance = Database.Unpack<DailyRewardSolid>(row, 4),
            LastEarlyVisitUtc = row.IsDBNull(5) ? null : DateTime.FromBinary(row.GetInt64(5)),
        }, id);
        if (found is not [var account]) return null;
        var balances = database.Query("SELECT item, count FROM balances WHERE account = ?1", row => (row.GetInt32(0), row.GetInt32(1)), id);
        // The constructor has already filled in the first balances, so a kind without a row keeps
        // its starting amount.
        foreach (var (item, count) in balances) account[(ServerItemType)item] = count;
        return account;
    }

    public static void Save(this Database database, Account account)
    {
        database.Execute(
            "UPDATE accounts SET stage = ?2, last_report = ?3, sns_id = ?4, attendance = ?5, early_login = ?6 WHERE id = ?1",
            account.Id, account.StageNumber, account.LastReportId, account.SnsId, Database.Pack(account.Attendance),
            account.LastEarlyVisitUtc?.ToBinary());
        foreach (var type in ServerItemTypeUtil.Counted)
        {
            // The WHERE leaves a row untouched when its count is unchanged.
            database.Execute(
                "INSERT INTO balances VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET count = ?3 WHERE count != ?3",
                account.Id, (int)type, account[type]);
        }
    }

    /// <summary>The hash that is stored in place of a secret. A plain one is enough, since these secrets are long and random.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
