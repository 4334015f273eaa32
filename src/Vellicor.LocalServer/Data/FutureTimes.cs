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
    /// The names of JSON fields with the time at which something ends. Such a time may lie in the future, so it isn't replaced by the present one. It is only
    /// moved back as far as the other times in the same record, so that everything lasts as long as before.
    /// </summary>
    static readonly HashSet<string> endMembers = ["shieldEnd", "finishResearchTime", LoneEndMember];

    /// <summary>
    /// The name of the JSON field for the time at which something ends, in records that don't say when it began. An example is <see cref="Rival"/>.
    /// </summary>
    const string LoneEndMember = "until";

    /// <summary>
    /// The names of JSON fields that contain the number of a day. If that day lies in the future, it is replaced by today. Fields with a list of days aren't
    /// changed.
    /// </summary>
    static readonly HashSet<string> dayMembers = ["respectedOn", "attendedOn", "ticketDay", "attendanceDay"];

    /// <summary>The latest time at which something was done in a world.</summary>
    public static DateTime GetLatestActivity(Database database) => timeColumns.SelectMany(column =>
        database.Read($"SELECT max({column.Column}) FROM {column.Table}", row => row.IsDBNull(0) ? default : row.GetString(0).ToDateTime())).Max();

    /// <summary>
    /// Corrects future times, which were stored while the machine's clock was ahead. If something was done at such a time, it now counts as done at the present
    /// time. If something ends at such a time, the end is moved back by as much as the clock was ahead.
    /// </summary>
    /// <returns>Whether the world was played while the clock was ahead.</returns>
    public static bool CorrectIfClockWasAhead(Database database, DateTime now)
    {
        TimeSpan clockErrorWhenLastPlayed = GetLatestActivity(database) - now;
        ReplaceFutureCreationTime(database, now);
        int changedRows = ReplaceFutureTimesInColumns(database, now);
        // Saves are stored with their time. So if somebody played while the clock was ahead, at least one future time was replaced above.
        bool wasPlayedWithClockAhead = changedRows > 0;
        if (!wasPlayedWithClockAhead)
            return false;

        Log.Warning("The clock was ahead when this world was open last. What was done then counts as done now.");
        foreach (var (table, keyColumn1, keyColumn2) in recordTables)
            CorrectFutureTimesInRecords(database, table, keyColumn1, keyColumn2, now, clockErrorWhenLastPlayed);
        return true;
    }

    /// <summary>Replaces the future times in all columns of <see cref="timeColumns"/> by the present time.</summary>
    /// <returns>The number of replaced times.</returns>
    static int ReplaceFutureTimesInColumns(Database database, DateTime now)
    {
        int changedRows = 0;
        foreach (var (table, column) in timeColumns)
            changedRows += database.Execute($"UPDATE {table} SET {column} = $1 WHERE {column} > $1", now.ToStringTime());
        return changedRows;
    }

    /// <summary>Replaces the time at which the world was created if it lies in the future. It is stored in ticks.</summary>
    static void ReplaceFutureCreationTime(Database database, DateTime now) =>
        database.Execute("UPDATE meta SET value = $1 WHERE name = 'birth' AND CAST(value AS INTEGER) > $1", now.Ticks);

    /// <summary>Replaces the future times in all JSON records of a table.</summary>
    static void CorrectFutureTimesInRecords(
        Database database, string table, string keyColumn1, string keyColumn2, DateTime now, TimeSpan clockErrorWhenLastPlayed)
    {
        var rows = database.Read($"SELECT {keyColumn1}, {keyColumn2}, json FROM {table}", row => (row.GetValue(0), row.GetValue(1), row.GetString(2)));
        foreach (var (key1, key2, json) in rows)
        {
            JsonNode record = JsonNode.Parse(json)!;
            CorrectFutureTimesInJson(record, now, clockErrorWhenLastPlayed);
            database.Execute($"UPDATE {table} SET json = $3 WHERE {keyColumn1} = $1 AND {keyColumn2} = $2", key1, key2, record.ToJsonString());
        }
    }

    /// <summary>Replaces the future times in a JSON record or list, and in everything that it contains.</summary>
    /// <param name="clockErrorWhenLastPlayed">How far the clock was ahead when the world was played last.</param>
    static void CorrectFutureTimesInJson(JsonNode? node, DateTime now, TimeSpan clockErrorWhenLastPlayed)
    {
        if (node is JsonArray items)
            foreach (JsonNode? item in items)
                CorrectFutureTimesInJson(item, now, clockErrorWhenLastPlayed);
        if (node is not JsonObject record)
            return;

        CorrectFutureTimesInMembers(record, now, clockErrorWhenLastPlayed);
        foreach (var (_, member) in record)
            CorrectFutureTimesInJson(member, now, clockErrorWhenLastPlayed);
    }

    static void CorrectFutureTimesInMembers(JsonObject record, DateTime now, TimeSpan clockErrorWhenLastPlayed)
    {
        (string Name, DateTime Time)[] futureTimes =
        [
            .. record.Select(member => (Name: member.Key, Time: GetTime(member.Value))).Where(member => member.Time > now),
        ];
        TimeSpan clockErrorWhenRecordWritten = GetClockErrorWhenRecordWritten(record, futureTimes, now, clockErrorWhenLastPlayed);
        foreach (var (name, time) in futureTimes)
        {
            bool isTimeOfEnd = endMembers.Contains(name);
            DateTime correctedTime = isTimeOfEnd ? time - clockErrorWhenRecordWritten : now;
            record[name] = correctedTime.ToStringTime();
        }
        foreach (string name in dayMembers.Where(record.ContainsKey))
            record[name] = Math.Min((int)record[name]!, now.ToDayNumber());
    }

    /// <summary>
    /// Estimates how far the clock was ahead when a record was written: as far as the latest action in the record lies in the future. If the record only says
    /// when something ends, it counts as written when the world was played last.
    /// </summary>
    static TimeSpan GetClockErrorWhenRecordWritten(
        JsonObject record, (string Name, DateTime Time)[] futureTimes, DateTime now, TimeSpan clockErrorWhenLastPlayed)
    {
        DateTime[] timesOfDeeds = [.. futureTimes.Where(member => !endMembers.Contains(member.Name)).Select(member => member.Time)];
        if (timesOfDeeds.Length > 0)
            return timesOfDeeds.Max() - now;
        return record.ContainsKey(LoneEndMember) ? clockErrorWhenLastPlayed : TimeSpan.Zero;
    }

    /// <summary>The time that a JSON value contains, or the default value if it contains something else.</summary>
    static DateTime GetTime(JsonNode? member)
    {
        if (member is not JsonValue value || !value.TryGetValue(out string? text))
            return default;
        bool isTime = text.IsTime(out DateTime time) && time.ToStringTime() == text;
        return isTime ? time : default;
    }
}
