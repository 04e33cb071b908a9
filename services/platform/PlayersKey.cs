using Engine;
using Microsoft.Data.Sqlite;
using Varnok;

namespace Services;

/// <summary>
/// Finds the key to the account of a data folder. A key that is damaged or gone is replaced: the account still lies in the same folder,
/// which only its player can open.
/// </summary>
static class PlayersKey
{
    sealed record Lock(long AccountId, long SerialNumber, byte[] TokenHash, bool KnowsNeighbours)
    {
        public bool Takes(PlatformAccount key) => TokenHash.AsSpan().SequenceEqual(AccountRows.Hash(key.Token!));
    }

    /// <param name="tellOfLoss">Called when a damaged key was set aside, no account fits it any more, and a new one begins.</param>
    /// <exception cref="IOException">A file can't be read or written.</exception>
    public static PlatformAccount FindOrDraw(string folder, Action tellOfLoss)
    {
        try
        {
            return Find(folder, tellOfLoss);
        }
        catch (SqliteException problem)
        {
            throw new IOException(problem.Message, problem);
        }
    }

    static PlatformAccount Find(string folder, Action tellOfLoss)
    {
        var kept = PlatformAccount.Read(folder);
        using var accounts = Open(folder, isKeyThere: kept != null);
        var own = FindLock(accounts, kept);
        if (kept != null && (own == null || own.Takes(kept) && own.SerialNumber == kept.SerialNumber)) return kept;

        var path = PlatformAccount.PathIn(folder);
        var isDamaged = File.Exists(path);
        if (isDamaged && !SafeFile.SetAside(path, "It opens no account.")) throw new IOException($"{path} is damaged.");
        if (own != null) return Replace(accounts!, own, folder);
        if (isDamaged) tellOfLoss();
        var first = PlatformAccount.Draw();
        first.Write(folder);
        return first;
    }

    /// <summary>Opens the accounts; null when there are none, or not only this player's, or when the server will refuse the file.</summary>
    static Database? Open(string folder, bool isKeyThere)
    {
        var path = AccountFile.PathIn(folder);
        if (!File.Exists(path) || File.Exists(KeyFile.PathIn(folder))) return null;
        try
        {
            return Database.Open(path);
        }
        catch (Exception problem) when (problem is InvalidDataException or NewerSchemaException || isKeyThere && problem is UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>
    /// Finds the account of a key. Either half of a key is enough to tell whose it is; a whole key that fits nowhere will begin an account.
    /// Without a key, it is the account of whoever played here last.
    /// </summary>
    static Lock? FindLock(Database? accounts, PlatformAccount? key)
    {
        var locks = accounts?.Query(
            "SELECT id, login_key, token_hash, sns_id != '' FROM accounts ORDER BY last_login DESC, id DESC",
            row => new Lock(row.GetInt64(0), row.GetInt64(1), row.GetFieldValue<byte[]>(2), row.GetBoolean(3))) ?? [];
        return key == null ? locks.FirstOrDefault() : locks.Find(its => its.Takes(key)) ?? locks.Find(its => its.SerialNumber == key.SerialNumber);
    }

    static PlatformAccount Replace(Database accounts, Lock old, string folder)
    {
        var key = PlatformAccount.DrawFor(old.SerialNumber);
        if (old.KnowsNeighbours) key.LinkedNetworks.Add(QoSnsType.FaceBook);
        accounts.Transact(() =>
        {
            accounts.Execute("UPDATE accounts SET token_hash = ?2 WHERE id = ?1", old.AccountId, AccountRows.Hash(key.Token!));
            key.Write(folder);
            return true;
        });
        EngineConsole.Warning("The key to the account was lost and is replaced.");
        return key;
    }
}
