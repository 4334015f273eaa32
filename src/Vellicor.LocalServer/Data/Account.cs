using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

/// <summary>
/// The account of a real player. A request finds its account by main server, server and slot. The id of the game's installation isn't used for it, because that
/// id can get lost.
/// </summary>
/// <param name="Server">The number of the server within the main server.</param>
/// <param name="Slot">The position of the account in the game's list of accounts.</param>
/// <param name="Created">When the account was created, as the game writes times.</param>
sealed record Account(int UserNo, int MainServer, int Server, int Slot, string Nickname, string Created)
{
    const string SelectAccounts = "SELECT user_no, main, server, slot, nickname, created FROM account";

    /// <summary>Days for which the saves of a deleted account are kept.</summary>
    const int DaysUntilSavesAreDeleted = 30;

    public static readonly Account None = new(0, 0, 0, 0, "", "");

    /// <summary>
    /// The account that has sent a request, or <see cref="None"/> if there is no such account or the request contains a wrong user number. A request may also
    /// lack the user number.
    /// </summary>
    public static Account FindRequester(RequestContext context)
    {
        // In these two requests, the game writes the guild's number into the field for the account's number.
        bool isUserNoReplacedByGuildNo = context.ApiType is eServerAPIType.SaveGuildDefaultBattlePosition or eServerAPIType.RequestGuildAttendanceInfo;
        bool hasUserNo = context.UserNo != 0 && !isUserNoReplacedByGuildNo;
        // The field "Server" usually contains 0 for the normal server or 1 for the beginners' server. In this request, it contains the number of the main
        // server.
        bool isServerReplacedByMainServer = context.ApiType == eServerAPIType.GetIslandInfo;
        return GetAll(context.Database, context.MainServer).Find(IsRequester) ?? None;

        bool IsRequester(Account account)
        {
            if (account.Slot != context.Slot)
                return false;
            if (!isServerReplacedByMainServer && account.Server != context.Server)
                return false;
            return !hasUserNo || account.UserNo == context.UserNo;
        }
    }

    /// <summary>
    /// Restores a deleted account that still sends saves. Its game never got the answer to the deletion, and has told the player that the deletion failed.
    /// </summary>
    public static void RestoreAccountStillPlayed(RequestContext context) => context.Database.Execute(
        "UPDATE OR IGNORE account SET deleted = NULL WHERE user_no = $1 AND main = $2 AND server = $3 AND slot = $4 AND deleted IS NOT NULL",
        context.UserNo, context.MainServer, context.Server, context.Slot);

    /// <summary>All accounts of a main server, without deleted ones.</summary>
    public static List<Account> GetAll(Database database, int mainServer) =>
        database.Read($"{SelectAccounts} WHERE deleted IS NULL AND main = $1 ORDER BY user_no", ReadRow, mainServer);

    /// <summary>An account by its number, even if it was deleted: lists still show what its player has done.</summary>
    public static Account Get(Database database, int userNo) =>
        database.Read($"{SelectAccounts} WHERE user_no = $1", ReadRow, userNo).FirstOrDefault() ?? None;

    public static int Count(Database database, int mainServer) => GetAll(database, mainServer).Count;

    /// <summary>Creates an account for the server and the slot that a request names.</summary>
    public static Account Create(RequestContext context)
    {
        int userNo = InsertWithoutNickname(context);
        string nicknameWithUserNo = $"Hero{userNo}";
        var account = new Account(userNo, context.MainServer, context.Server, context.Slot, nicknameWithUserNo, context.NowText);
        account.Rename(context.Database, nicknameWithUserNo);
        return account;
    }

    /// <returns>The user number that the database has chosen.</returns>
    static int InsertWithoutNickname(RequestContext context)
    {
        context.Database.Execute("INSERT INTO account (main, server, slot, nickname, created) VALUES ($1, $2, $3, '', $4)",
            context.MainServer, context.Server, context.Slot, context.NowText);
        return context.Database.LastInsertedId;
    }

    public void Rename(Database database, string nickname) =>
        database.Execute("UPDATE account SET nickname = $2 WHERE user_no = $1", UserNo, nickname);

    /// <summary>Deletes the saves of accounts that were deleted long ago.</summary>
    public static void DeleteOldSaves(Database database, DateTime now) => database.Execute(
        "DELETE FROM save WHERE user_no IN (SELECT user_no FROM account WHERE deleted < $1)", now.AddDays(-DaysUntilSavesAreDeleted).ToStringTime());

    /// <summary>Marks the account as deleted, so that its slot is free. The saves are kept for a while, in case it was a mistake.</summary>
    public void Delete(Database database, string now) =>
        database.Execute("UPDATE account SET deleted = $2 WHERE user_no = $1", UserNo, now);

    static Account ReadRow(SqliteDataReader row) =>
        new(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetString(4), row.GetString(5));
}
