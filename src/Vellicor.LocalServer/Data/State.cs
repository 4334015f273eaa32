namespace Vellicor.LocalServer;

/// <summary>
/// Reads and stores what the server remembers about a player: one object of each class. The database knows the object by the name of its class, and the fields
/// by their names, so these must never change.
/// </summary>
static class State
{
    /// <summary>Reads the stored object of a class for the player who sent the request. If none is stored, the result is a new one.</summary>
    public static T Read<T>(RequestContext context) where T : class, new() => Read<T>(context, context.Account.UserNo);

    /// <summary>Reads the stored object of a class for any account on this machine.</summary>
    public static T Read<T>(RequestContext context, int userNo) where T : class, new()
    {
        T? storedRecord = context.Database.Read("SELECT json FROM state WHERE user_no = $1 AND part = $2",
            row => Json.Read<T>(row.GetString(0)), userNo, typeof(T).Name).FirstOrDefault();
        return storedRecord ?? new T();
    }

    /// <summary>Stores an object for the player who sent the request. It replaces the earlier one of the same class.</summary>
    public static void Write<T>(RequestContext context, T record) where T : class => context.Database.Execute(
        "INSERT INTO state VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json",
        context.Account.UserNo, typeof(T).Name, Json.Write(record));
}
