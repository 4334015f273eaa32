namespace Vellicor.LocalServer;

/// <summary>
/// Creates the tables of a world, and changes those of older versions. Each version of the game can add steps; a step that players already have must never
/// change. The database stores how many steps it has gone through.
/// </summary>
static class Schema
{
    /// <summary>The SQL statements that create the tables of the database and change them later. Each entry runs once for a world, in this order.</summary>
    static readonly string[] steps =
    [
        """
        CREATE TABLE meta     (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;
        CREATE TABLE account  (user_no INTEGER PRIMARY KEY AUTOINCREMENT, main INTEGER NOT NULL, server INTEGER NOT NULL, slot INTEGER NOT NULL,
                               nickname TEXT NOT NULL, created TEXT NOT NULL, deleted TEXT);
        CREATE UNIQUE INDEX account_place ON account (main, server, slot) WHERE deleted IS NULL;
        CREATE TABLE save     (id INTEGER PRIMARY KEY AUTOINCREMENT, user_no INTEGER NOT NULL, saved_at TEXT NOT NULL, body TEXT NOT NULL);
        CREATE INDEX save_user ON save (user_no, id);
        CREATE TABLE state    (user_no INTEGER NOT NULL, part TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (user_no, part)) WITHOUT ROWID;
        CREATE TABLE guild    (main INTEGER NOT NULL, no INTEGER NOT NULL, json TEXT NOT NULL, PRIMARY KEY (main, no)) WITHOUT ROWID;
        CREATE TABLE match    (no INTEGER PRIMARY KEY AUTOINCREMENT, user_no INTEGER NOT NULL, kind TEXT NOT NULL, type INTEGER NOT NULL, season INTEGER NOT NULL,
                               opponent INTEGER NOT NULL, opened TEXT NOT NULL, result INTEGER);
        CREATE INDEX match_user ON match (user_no, kind, no);
        CREATE TABLE mail     (id INTEGER PRIMARY KEY AUTOINCREMENT, user_no INTEGER NOT NULL, reason TEXT NOT NULL, title TEXT NOT NULL, assets TEXT NOT NULL,
                               handed_at TEXT, closed_at TEXT, UNIQUE (user_no, reason));
        CREATE TABLE chat     (main INTEGER NOT NULL, channel TEXT NOT NULL, no INTEGER NOT NULL, user_no INTEGER NOT NULL, text TEXT NOT NULL, sent_at TEXT NOT NULL,
                               PRIMARY KEY (main, channel, no)) WITHOUT ROWID;
        CREATE TABLE purchase (billing_no INTEGER PRIMARY KEY AUTOINCREMENT, user_no INTEGER NOT NULL, product TEXT NOT NULL, bought_at TEXT NOT NULL, receipt TEXT UNIQUE, state TEXT NOT NULL);
        """,
        // The number of the newest save when the match was started.
        "ALTER TABLE match ADD COLUMN save INTEGER NOT NULL DEFAULT 0;",
        "CREATE TABLE answer (user_no INTEGER NOT NULL, key TEXT NOT NULL, given_at TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (user_no, key)) WITHOUT ROWID;",
        // The price that was paid for a purchase. Purchases from before this column was added get the price that their product had then.
        """
        ALTER TABLE purchase ADD COLUMN price INTEGER NOT NULL DEFAULT 0;
        UPDATE purchase SET price = CASE product
            WHEN 'litedailyjewelpackage' THEN 50 WHEN 'dailyjewelpackage' THEN 100 WHEN 'starterpackage1' THEN 30 WHEN 'starterpackage2' THEN 100 WHEN 'blessingjewel1' THEN 60
            WHEN 'jewel1' THEN 10 WHEN 'jewel2' THEN 40 WHEN 'jewel3' THEN 80 WHEN 'jewel4' THEN 250 WHEN 'jewel5' THEN 500 WHEN 'jewel6' THEN 1000
            WHEN 'speed1' THEN 20 WHEN 'speed2' THEN 120 WHEN 'randomboxsweapon30' THEN 60 WHEN 'randomboxsarmor30' THEN 60 WHEN 'randomboxsaccessory30' THEN 60
            WHEN 'reinforceticket' THEN 60 WHEN 'islandshield' THEN 20 WHEN 'resourceislandticket' THEN 20 WHEN 'islandparticipantcancelticket' THEN 20
            WHEN 'returnticket' THEN 60 WHEN 'specialitema' THEN 30 WHEN 'specialitemb' THEN 40 WHEN 'specialitemc' THEN 60 WHEN 'monthlypackage' THEN 300
            WHEN 'randommaterialb' THEN 40 WHEN 'randommaterialc' THEN 80 WHEN 'randomscroll' THEN 60 ELSE 0 END;
        """,
        // Whether the game has saved the result of the request: 1 for yes, 0 for no. Null for answers that are only kept for a short time.
        "ALTER TABLE answer ADD COLUMN is_held INTEGER;",
        "CREATE TABLE climber (main INTEGER NOT NULL, user_no INTEGER NOT NULL, stage INTEGER NOT NULL, PRIMARY KEY (main, user_no)) WITHOUT ROWID;",
        // Accounts now start with 250 coins less. Those that exist already keep these coins: a purchase with the price -250 raises their balance.
        "INSERT INTO purchase (user_no, product, price, bought_at, state) SELECT user_no, '', -250, created, 'delivered' FROM account;",
        // A list of the days on which the player was here. Before, only the last day and the number of days in a row were stored.
        """
        UPDATE state SET json = json_set(json, '$.cameOn', json((
            WITH RECURSIVE came(day) AS
                (SELECT json ->> 'attendedOn' UNION ALL SELECT day - 1 FROM came WHERE day > (json ->> 'attendedOn') - (json ->> 'attendanceCount') + 1)
            SELECT json_group_array(day) FROM came)))
        WHERE part = 'Daily' AND json ->> 'attendedOn' > 0;
        """,
        // The idempotency key of the request that started the match.
        "ALTER TABLE match ADD COLUMN key TEXT;",
        // How strong the opponent was meant to be, compared with the player.
        "ALTER TABLE match ADD COLUMN share REAL NOT NULL DEFAULT 0.9;",
    ];

    /// <exception cref="NewerWorldException">A later version of the game has changed the tables of the database.</exception>
    public static void RefuseNewer(Database database)
    {
        if (GetFinishedSteps(database) > steps.Length)
            throw new NewerWorldException();
    }

    /// <summary>Runs the steps that a world hasn't gone through yet.</summary>
    /// <param name="maxSteps">Stops after this many steps. Tests create worlds of older versions with it.</param>
    public static void Upgrade(Database database, int maxSteps = int.MaxValue)
    {
        for (int step = GetFinishedSteps(database); step < Math.Min(steps.Length, maxSteps); step++)
            database.RunInTransaction(() => database.Execute($"{steps[step]} PRAGMA user_version = {step + 1};"));
    }

    static int GetFinishedSteps(Database database) => database.Read("PRAGMA user_version", row => row.GetInt32(0))[0];
}
