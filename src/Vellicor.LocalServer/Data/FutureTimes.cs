using System.Text.Json.Nodes;

namespace Vellicor.LocalServer;

/// <summary>
/// Repairs a world that was played while the machine's clock was ahead. All that was done then has times that still lie in the future: gifts would wait until
/// then, and research would go on. When the server is started, such times are replaced by the present one. While it runs, its clock never goes back.
/// </summary>
static class FutureTimes
{
    /// <summary>The columns that hold times at which something was done.</summary>
    static readonly (string Table, string Column)[] timeColumns =
    [
        ("account", "created"), ("save", "saved_at"), ("match", "opened"), ("mail", "handed_at"), ("mail", "closed_at"), ("chat", "sent_at"),
        ("purchase", "bought_at"), ("answer", "given_at"),
    ];

    /// <summary>The tables that hold records in JSON, and the columns of their keys.</summary>
    static readonly (string Table, string Key1, string Key2)[] recordTables = [("state", "user_no", "part"), ("guild", "main", "no")];

    /// <summary>
    /// Members whose time usually lies in the future, because something ends then. Their distance to the other times of the record stays the same.
    /// </summary>
    static readonly HashSet<string> endMembers = ["shieldEnd", "finishResearchTime", LoneEndMember];

    /// <summary>An end for which the record has no other time.</summary>
    const string LoneEndMember = "until";

    /// <summary>Members that hold the number of a day. Lists of days aren't changed, because perhaps the clock is only wrong now.</summary>
    static readonly HashSet<string> dayMembers = ["respectedOn", "attendedOn", "ticketDay", "attendanceDay"];

    /// <summary>The latest time at which something was done in a world.</summary>
    public static DateTime GetLatest(Database database) => timeColumns.SelectMany(column =>
        database.Read($"SELECT max({column.Column}) FROM {column.Table}", row => row.IsDBNull(0) ? default : row.GetString(0).ToDateTime())).Max();

    /// <summary>Replaces all times that lie in the future.</summary>
    /// <returns>Whether there were any.</returns>
    public static bool ReplaceByNow(Database database, DateTime now)
    {
        TimeSpan clockLead = GetLatest(database) - now;
        database.Execute("UPDATE meta SET value = $1 WHERE name = 'birth' AND CAST(value AS INTEGER) > $1", now.Ticks);
        int changedRows = timeColumns.Sum(column =>
            database.Execute($"UPDATE {column.Table} SET {column.Column} = $1 WHERE {column.Column} > $1", now.ToStringTime()));
        // Whoever plays also saves. So if no row has a future time, no record has one.
        if (changedRows == 0)
            return false;

        Log.Warning("The clock was ahead when this world was open last. What was done then counts as done now.");
        foreach (var (table, key1, key2) in recordTables)
            ReplaceInRecords(database, table, key1, key2, now, clockLead);
        return true;
    }

    static void ReplaceInRecords(Database database, string table, string key1, string key2, DateTime now, TimeSpan clockLead)
    {
        var rows = database.Read($"SELECT {key1}, {key2}, json FROM {table}", row => (row.GetValue(0), row.GetValue(1), row.GetString(2)));
        foreach (var (value1, value2, json) in rows)
        {
            JsonNode record = JsonNode.Parse(json)!;
            ReplaceInRecord(record, now, clockLead);
            database.Execute($"UPDATE {table} SET json = $3 WHERE {key1} = $1 AND {key2} = $2", value1, value2, record.ToJsonString());
        }
    }

    /// <param name="clockLead">How far the clock was ahead when the world was played last.</param>
    static void ReplaceInRecord(JsonNode? node, DateTime now, TimeSpan clockLead)
    {
        if (node is JsonArray items)
            foreach (JsonNode? item in items)
                ReplaceInRecord(item, now, clockLead);
        if (node is not JsonObject record)
            return;

        (string Name, DateTime Time)[] futureTimes =
        [
            .. record.Select(member => (Name: member.Key, Time: GetTime(member.Value))).Where(member => member.Time > now),
        ];
        // The other times of the record tell how far the clock was ahead when it was written.
        TimeSpan recordLead = futureTimes.Where(member => !endMembers.Contains(member.Name)).Select(member => member.Time - now)
            .DefaultIfEmpty(record.ContainsKey(LoneEndMember) ? clockLead : default).Max();
        foreach (var (name, time) in futureTimes)
        {
            DateTime newTime = endMembers.Contains(name) ? time - recordLead : now;
            record[name] = newTime.ToStringTime();
        }
        foreach (string name in dayMembers.Where(record.ContainsKey))
            record[name] = Math.Min((int)record[name]!, now.ToDayNumber());
        foreach (var (_, member) in record)
            ReplaceInRecord(member, now, clockLead);
    }

    /// <summary>The time that a member holds. The default value if it holds something else.</summary>
    static DateTime GetTime(JsonNode? member)
    {
        if (member is not JsonValue value || !value.TryGetValue(out string? text))
            return default;
        bool isTime = text.IsTime(out DateTime time) && time.ToStringTime() == text;
        return isTime ? time : default;
    }
}
