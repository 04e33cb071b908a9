using Microsoft.Data.Sqlite;
using Varnok.Protocol;

namespace Services;

/// <summary>The SQLite file of the accounts, for a single thread. Values reach statements only as parameters: ?1, ?2 and so on.</summary>
sealed class Database : IDisposable
{
    const int SQLITE_CORRUPT = 11, SQLITE_NOTADB = 26;
    const int LOCK_WAIT_SECONDS = 3;

    /// <summary>How long another program may hold the accounts when they are opened. The window may be black meanwhile.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    readonly SqliteConnection connection;

    Database(string path)
    {
        // Without a pool the file is closed together with the connection, and can then be moved.
        var settings = new SqliteConnectionStringBuilder
        {
            DataSource = path, Pooling = false, ForeignKeys = true, DefaultTimeout = LOCK_WAIT_SECONDS,
        };
        connection = new SqliteConnection(settings.ToString());
    }

    /// <summary>Opens the file. Creates it if need be, or upgrades it to the newest schema.</summary>
    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    /// <exception cref="NewerSchemaException"/>
    /// <exception cref="IOException">The file can't be opened, though it may be sound.</exception>
    public static Database Open(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var database = new Database(path);
        try
        {
            database.Prepare(path);
            return database;
        }
        catch (Exception error)
        {
            database.Dispose();
            if (error is SqliteException { SqliteErrorCode: SQLITE_CORRUPT or SQLITE_NOTADB })
                throw new InvalidDataException(error.Message, error);
            if (error is SqliteException) throw new IOException($"{path}: {error.Message}", error);
            throw;
        }
    }

    public void Dispose() => connection.Dispose();

    /// <summary>Runs a transaction: when the work returns true it is on the disk, when it returns false or throws it is undone.</summary>
    public bool Transact(Func<bool> work)
    {
        using var transaction = connection.BeginTransaction();
        if (!work()) return false;
        transaction.Commit();
        return true;
    }

    /// <summary>Runs a statement and returns the number of changed rows.</summary>
    public int Execute(string sql, params object?[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var command = Command(sql, values);
        using var reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>Runs a query for a single number; 0 when it finds no row.</summary>
    public long Number(string sql, params object?[] values) => Query(sql, row => row.GetInt64(0), values).FirstOrDefault();

    /// <summary>Turns a record into the bytes that a column stores.</summary>
    public static byte[] Pack(object record)
    {
        using var bytes = new MemoryStream();
        VarnokSerializeRoutine.Serialize(new BinaryWriter(bytes), record);
        return bytes.ToArray();
    }

    public static T Unpack<T>(SqliteDataReader row, int column) =>
        VarnokSerializeRoutine.Deserialize<T>(new BinaryReader(new MemoryStream(row.GetFieldValue<byte[]>(column))));

    void Prepare(string path)
    {
        foreach (var file in FilesOf(path)) Engine.SafeFile.MakeWritable(file);
        if (!SpinWait.SpinUntil(() => IsFree(path), patience)) throw new IOException($"{path} is in use by another program.");
        connection.Open();

        // Asked in one statement, or a file that another process is just creating would look damaged.
        var (version, isEmpty) = Query(
            "SELECT user_version, NOT EXISTS (SELECT * FROM sqlite_schema) FROM pragma_user_version",
            row => (row.GetInt64(0), row.GetBoolean(1)))[0];
        if (version > Schema.Steps.Length) throw new NewerSchemaException(path, version);
        if (version < 0 || (version == 0) != isEmpty) throw new InvalidDataException("It holds no accounts.");
        if (Query("PRAGMA quick_check(1)", row => row.GetString(0)) is not ["ok"])
            throw new InvalidDataException("Its pages don't fit together.");

        // FULL writes each commit to the disk, since the client forgets a report as soon as it is confirmed.
        // Between two commits this one file has everything, so it can be copied, restored and synchronised like the saves beside it.
        Execute("PRAGMA synchronous = FULL; PRAGMA journal_mode = TRUNCATE");
        if (version < Schema.Steps.Length) Transact(Upgrade);
    }

    /// <summary>
    /// Whether no other program keeps the accounts from being written. On Windows a backup does while it reads, and SQLite would then open the
    /// file for reading only, and that for good, or not at all.
    /// </summary>
    public static bool IsFree(string path) => FilesOf(path).All(IsWritable);

    static IEnumerable<string> FilesOf(string path) => [path, path + "-journal", path + "-wal", path + "-shm"];

    static bool IsWritable(string file)
    {
        // Elsewhere reading keeps nobody out, and to close the file would end the locks that other connections of this program have on it.
        if (!OperatingSystem.IsWindows() || !File.Exists(file)) return true;
        try
        {
            File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose();
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            // Waiting wouldn't bring the rights.
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    bool Upgrade()
    {
        // Read again now that the file is locked, since another process may have upgraded it meanwhile.
        foreach (var step in Schema.Steps.Skip((int)Number("PRAGMA user_version"))) Execute(step);
        Execute($"PRAGMA user_version = {Schema.Steps.Length}");
        return true;
    }

    SqliteCommand Command(string sql, object?[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"?{i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
