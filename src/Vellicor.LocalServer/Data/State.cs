namespace Vellicor.LocalServer;

/// <summary>Small records that the server keeps about a player, one of each kind.</summary>
static class State
{
    public static T Read<T>(RequestContext context) where T : class, new() => Read<T>(context, context.Account.UserNo);

    /// <summary>Of another player on this machine.</summary>
    public static T Read<T>(RequestContext context, int userNo) where T : class, new() =>
        context.Database.Read("SELECT json FROM state WHERE user_no = $1 AND part = $2", row => Json.Read<T>(row.GetString(0)), userNo, typeof(T).Name)
            .FirstOrDefault() ?? new T();

    public static void Write<T>(RequestContext context, T part) where T : class =>
        context.Database.Execute("INSERT INTO state VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json", context.Account.UserNo, typeof(T).Name, Json.Write(part));
}
