using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

/// <summary>A player of a main server. The id of the installation is no key: a lost one must not lose an account.</summary>
sealed record Account(int UserNo, int MainServer, int Server, int Slot, string Nickname, string Created)
{
    const string Columns = "SELECT user_no, main, server, slot, nickname, created FROM account";

    const int DaysToRegret = 30;

    public static readonly Account None = new(0, 0, 0, 0, "", "");

    /// <summary>The account that a request speaks for. A number in the form may be missing, but never another's.</summary>
    public static Account FindRequester(RequestContext context)
    {
        bool namesGuild = context.Mode is eServerAPIType.SaveGuildDefaultBattlePosition or eServerAPIType.RequestGuildAttendanceInfo;
        // The islands are asked for with the main server's number in place of the server's.
        bool namesServer = context.Mode != eServerAPIType.GetIslandInfo;
        if (context.Mode == eServerAPIType.SaveUserData)
            Revive(context);
        return GetAll(context.Database, context.MainServer).Find(account =>
            account.Slot == context.Slot && (!namesServer || account.Server == context.Server)
                && (namesGuild || context.UserNo == 0 || account.UserNo == context.UserNo)) ?? None;
    }

    /// <summary>
    /// Nobody saves once the game knows that the account was deleted. So the answer got lost, the player was told that it had failed, and plays
    /// on.
    /// </summary>
    static void Revive(RequestContext context) => context.Database.Execute(
        "UPDATE OR IGNORE account SET deleted = NULL WHERE user_no = $1 AND main = $2 AND server = $3 AND slot = $4 AND deleted IS NOT NULL",
        context.UserNo, context.MainServer, context.Server, context.Slot);

    public static List<Account> GetAll(Database data, int main) => data.Read($"{Columns} WHERE deleted IS NULL AND main = $1 ORDER BY user_no", Make, main);

    /// <summary>Also one that was deleted: what its player has said stays said.</summary>
    public static Account Get(Database data, int userNo) => data.Read($"{Columns} WHERE user_no = $1", Make, userNo).FirstOrDefault() ?? None;

    public static int Count(Database data, int main) => GetAll(data, main).Count;

    public static Account Create(RequestContext context)
    {
        context.Database.Execute("INSERT INTO account (main, server, slot, nickname, created) VALUES ($1, $2, $3, '', $4)", context.MainServer, context.Server, context.Slot, context.NowText);
        int no = context.Database.LastInsertedId;
        var made = new Account(no, context.MainServer, context.Server, context.Slot, $"Hero{no}", context.NowText);
        made.Rename(context.Database, made.Nickname);
        return made;
    }

    public void Rename(Database data, string nickname) =>
        data.Execute("UPDATE account SET nickname = $2 WHERE user_no = $1", UserNo, nickname);

    /// <summary>Removes the saves of accounts that were deleted long ago.</summary>
    public static void DeleteOldSaves(Database data, DateTime now) => data.Execute(
        "DELETE FROM save WHERE user_no IN (SELECT user_no FROM account WHERE deleted < $1)", now.AddDays(-DaysToRegret).ToStringTime());

    /// <summary>Frees the place. The saves stay for a while, should it have been a mistake.</summary>
    public void Delete(Database data, string now) =>
        data.Execute("UPDATE account SET deleted = $2 WHERE user_no = $1", UserNo, now);

    static Account Make(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetString(4), row.GetString(5));
}
