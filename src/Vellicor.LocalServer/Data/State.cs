namespace Vellicor.LocalServer;

/// <summary>
/// Reads and stores what the server remembers about a player. Each class has one record per player. The database knows it by the name of the class, and
/// its fields by their names, so these must never change.
/// </summary>
static class State
{
    /// <summary>Reads a record of the player who sent the request. Without a stored one, the record is new.</summary>
    public static T Read<T>(RequestContext context) where T : class, new() => Read<T>(context, context.Account.UserNo);

    /// <summary>Reads a record of any account on this machine.</summary>
    public static T Read<T>(RequestContext context, int userNo) where T : class, new()
    {
        T? storedRecord = context.Database.Read("SELECT json FROM state WHERE user_no = $1 AND part = $2",
            row => Json.Read<T>(row.GetString(0)), userNo, typeof(T).Name).FirstOrDefault();
        return storedRecord ?? new T();
    }

    /// <summary>Stores a record of the player who sent the request.</summary>
    public static void Write<T>(RequestContext context, T record) where T : class => context.Database.Execute(
        "INSERT INTO state VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json",
        context.Account.UserNo, typeof(T).Name, Json.Write(record));
}
