using System.Text.Json.Nodes;

namespace Vellicor.LocalServer;

/// <summary>
/// A run with the machine's clock ahead leaves behind it times that are still to come: gifts would wait, research would last and people stand still
/// until then. When the server starts, whatever began or was done after now counts as done now. Within a run its clock never goes back.
/// </summary>
static class FutureTimes
{
    static readonly (string Table, string Column)[] columns =
    [
        ("account", "created"), ("save", "saved_at"), ("match", "opened"), ("mail", "handed_at"), ("mail", "closed_at"), ("chat", "sent_at"),
        ("purchase", "bought_at"), ("answer", "given_at"),
    ];

    /// <summary>Times that lie ahead by right, as long after the others of their record as they were meant to be.</summary>
    static readonly HashSet<string> ends = ["shieldEnd", "finishResearchTime", EndAlone];

    /// <summary>No other time stands beside it.</summary>
    const string EndAlone = "until";

    /// <summary>Days by their number. Lists of them stay as they are: perhaps it is now that the clock is wrong.</summary>
    static readonly HashSet<string> days = ["respectedOn", "attendedOn", "ticketDay", "attendanceDay"];

    /// <summary>When something was done last.</summary>
    public static DateTime GetLatest(Database data) => columns
        .SelectMany(column => data.Read($"SELECT max({column.Column}) FROM {column.Table}", row => row.IsDBNull(0) ? default : row.GetString(0).ToDateTime())).Max();

    /// <returns>Whether there were any.</returns>
    public static bool ReplaceByNow(Database data, DateTime now)
    {
        string text = now.ToStringTime();
        TimeSpan ahead = GetLatest(data) - now;
        data.Execute("UPDATE meta SET value = $1 WHERE name = 'birth' AND CAST(value AS INTEGER) > $1", now.Ticks);
        // Whoever plays saves: without a later row no record is later.
        if (columns.Sum(column => data.Execute($"UPDATE {column.Table} SET {column.Column} = $1 WHERE {column.Column} > $1", text)) == 0)
            return false;
        Log.Warning("The clock was ahead when this world was open last. What was done then counts as done now.");
        foreach (var (table, keys) in (ReadOnlySpan<(string, string[])>)[("state", ["user_no", "part"]), ("guild", ["main", "no"])])
            foreach (var (first, second, json) in data.Read($"SELECT {keys[0]}, {keys[1]}, json FROM {table}", row => (row.GetValue(0), row.GetValue(1), row.GetString(2))))
            {
                JsonNode record = JsonNode.Parse(json)!;
                ReplaceByNow(record, now, ahead);
                data.Execute($"UPDATE {table} SET json = $3 WHERE {keys[0]} = $1 AND {keys[1]} = $2", first, second, record.ToJsonString());
            }
        return true;
    }

    /// <param name="run">How far the last run was ahead.</param>
    static void ReplaceByNow(JsonNode? node, DateTime now, TimeSpan run)
    {
        if (node is JsonArray rows)
            foreach (JsonNode? row in rows)
                ReplaceByNow(row, now, run);
        if (node is not JsonObject record)
            return;
        (string Name, DateTime Time)[] times = [.. record.Select(member => (member.Key, TimeOf(member.Value))).Where(member => member.Item2 > now)];
        TimeSpan ahead = times.Where(time => !ends.Contains(time.Name)).Select(time => time.Time - now)
            .DefaultIfEmpty(record.ContainsKey(EndAlone) ? run : default).Max();
        foreach (var (name, time) in times)
            record[name] = (ends.Contains(name) ? time - ahead : now).ToStringTime();
        foreach (string name in days.Where(record.ContainsKey))
            record[name] = Math.Min((int)record[name]!, now.ToDayNumber());
        foreach (var (_, member) in record)
            ReplaceByNow(member, now, run);
    }

    static DateTime TimeOf(JsonNode? member) =>
        member is JsonValue value && value.TryGetValue(out string? text) && text.IsTime(out DateTime time) && time.ToStringTime() == text ? time : default;
}
