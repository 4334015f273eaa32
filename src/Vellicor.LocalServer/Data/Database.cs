using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Vellicor.LocalServer;

/// <summary>The open file of a world. SQL statements contain placeholders for their values: $1, $2 and so on.</summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection connection;
    SqliteTransaction? runningTransaction;

    public Database(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            // No other program opens the file. To share it, SQLite would need shared memory, which network folders don't offer.
            Execute("PRAGMA locking_mode = EXCLUSIVE");
            // A newer version of the game may use features that this version of SQLite doesn't know. Reading them would look like damage, so the version is
            // checked first.
            Schema.RefuseNewer(this);
            // With these two settings, a finished transaction survives even a power failure.
            Execute("PRAGMA journal_mode = WAL");
            Execute("PRAGMA synchronous = FULL");
        }
        catch
        {
            connection.Dispose();    // otherwise a damaged file couldn't be moved away
            throw;
        }
    }

    /// <summary>Whether SQLite finds no damage in the file.</summary>
    public bool IsIntact => Read("PRAGMA quick_check", row => row.GetString(0)) is ["ok"];

    /// <summary>Whether something has failed because the disk is full, write-protected or not connected.</summary>
    public static bool IsDiskFailure(Exception failure) => failure
        is SqliteException { SqliteErrorCode: SQLITE_FULL or SQLITE_IOERR or SQLITE_READONLY or SQLITE_CANTOPEN or SQLITE_PERM }
        or IOException or UnauthorizedAccessException;

    /// <returns>How many rows were changed.</returns>
    public int Execute(string sql, params object[] values)
    {
        using SqliteCommand command = CreateCommand(sql, values);
        return command.ExecuteNonQuery();
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> readRow, params object[] values)
    {
        using SqliteCommand command = CreateCommand(sql, values);
        using SqliteDataReader reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(readRow(reader));
        return rows;
    }

    public int LastInsertedId => Read("SELECT last_insert_rowid()", row => row.GetInt32(0))[0];

    /// <summary>Runs an action in a transaction. If the action throws an exception, nothing is changed.</summary>
    public T RunInTransaction<T>(Func<T> action)
    {
        using SqliteTransaction transaction = connection.BeginTransaction();
        runningTransaction = transaction;
        try
        {
            T result = action();
            transaction.Commit();
            return result;
        }
        finally
        {
            runningTransaction = null;
        }
    }

    public void Dispose() => connection.Dispose();

    SqliteCommand CreateCommand(string sql, object[] values)
    {
        SqliteCommand command = connection.CreateCommand();
        command.Transaction = runningTransaction;
        command.CommandText = sql;
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i]);
        return command;
    }
}
