using Varnok.Protocol;

namespace Services;

/// <summary>Lets tools read and change the accounts of a data folder, from any thread or process, whether the server runs or not.</summary>
public static class AccountFile
{
    public static string PathIn(string folder) => Path.GetFullPath(Path.Combine(folder, "Accounts.db"));

    /// <summary>Changes an account. One that doesn't exist is created first, for the holder of the token.</summary>
    public static void Prepare(string folder, string loginKey, string token, DateTime utcNow, Action<Account> change)
    {
        using var database = Database.Open(PathIn(folder));
        database.Transact(() =>
        {
            var id = database.FindAccount(loginKey);
            var account = database.LoadAccount(id != 0 ? id : database.CreateAccount(loginKey, token, utcNow))!;
            change(account);
            database.Save(account);
            return true;
        });
    }

    public static Account? Read(string folder, string loginKey) => Look(folder, loginKey, (database, id) => database.LoadAccount(id));

    public static T? ReadSolid<T>(string folder, string loginKey) where T : DataSolid => Look(folder, loginKey, Backups.Find<T>);

    /// <summary>Puts a mail into the box of an account; false when there is no such account.</summary>
    public static bool Deliver(string folder, string loginKey, Mail mail)
    {
        using var database = Database.Open(PathIn(folder));
        return database.Transact(() => database.FindAccount(loginKey) is not 0 and var id && Mailbox.Deliver(database, id, mail));
    }

    /// <summary>Moves a damaged file, with its logs, to a free name and returns that.</summary>
    internal static string SetAside(string path)
    {
        var aside = path + ".damaged";
        for (var number = 2; File.Exists(aside); number++) aside = $"{path}.damaged{number}";

        // The logs go first: if they were left behind, SQLite would apply them to the new file.
        foreach (var ending in (string[])["-wal", "-shm", "-journal", ""])
            if (File.Exists(path + ending))
                File.Move(path + ending, aside + ending, overwrite: true);
        return aside;
    }

    static T? Look<T>(string folder, string loginKey, Func<Database, long, T?> read) where T : class
    {
        if (!File.Exists(PathIn(folder))) return null;
        using var database = Database.Open(PathIn(folder));
        T? found = null;
        database.Transact(() => (found = read(database, database.FindAccount(loginKey))) != null);
        return found;
    }
}
