using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

/// <summary>One file, one connection. Values only go in as parameters: $1, $2 and so on.</summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection connection;
    SqliteTransaction? open;

    public Database(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            // Nobody else opens it. To share it would take memory that network folders don't lend, even to read.
            Execute("PRAGMA locking_mode = EXCLUSIVE");
            // Before anything looks at the tables: they may hold what this version of SQLite doesn't know, and would seem damaged.
            Schema.RefuseNewer(this);
            // What is answered is on the disk, whatever happens to the machine.
            Execute("PRAGMA journal_mode = WAL");
            Execute("PRAGMA synchronous = FULL");
        }
        catch
        {
            connection.Dispose();    // a damaged file is to be moved
            throw;
        }
    }

    public bool IsIntact => Read("PRAGMA quick_check", row => row.GetString(0)) is ["ok"];

    public int Execute(string sql, params object[] values)
    {
        using SqliteCommand command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> make, params object[] values)
    {
        using SqliteCommand command = Command(sql, values);
        using SqliteDataReader reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(make(reader));
        return rows;
    }

    /// <summary>Number of the row that was inserted last.</summary>
    public int LastInsertedId => Read("SELECT last_insert_rowid()", row => row.GetInt32(0))[0];

    /// <summary>All changes of the work are kept, or none.</summary>
    public T RunInTransaction<T>(Func<T> work)
    {
        using SqliteTransaction transaction = open = connection.BeginTransaction();
        try
        {
            T result = work();
            transaction.Commit();
            return result;
        }
        finally
        {
            open = null;
        }
    }

    public void Dispose() => connection.Dispose();

    SqliteCommand Command(string sql, object[] values)
    {
        SqliteCommand command = connection.CreateCommand();
        command.Transaction = open;
        command.CommandText = sql;
        for (int i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i]);
        return command;
    }
}
