namespace Vellicor.LocalServer;

/// <summary>The tables, as the steps by which they came to be. A step that has been given out never changes.</summary>
static class Schema
{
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
        // The newest save when a match was opened.
        "ALTER TABLE match ADD COLUMN save INTEGER NOT NULL DEFAULT 0;",
        "CREATE TABLE answer (user_no INTEGER NOT NULL, key TEXT NOT NULL, given_at TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (user_no, key)) WITHOUT ROWID;",
        // What was paid, which until then followed from the product.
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
        // Null for what the server does itself, 1 when a save holds the goods.
        "ALTER TABLE answer ADD COLUMN is_held INTEGER;",
        "CREATE TABLE climber (main INTEGER NOT NULL, user_no INTEGER NOT NULL, stage INTEGER NOT NULL, PRIMARY KEY (main, user_no)) WITHOUT ROWID;",
        // Whoever began before had more coins at first, and keeps them.
        "INSERT INTO purchase (user_no, product, price, bought_at, state) SELECT user_no, '', -250, created, 'delivered' FROM account;",
        // The days on which a player came, which until then followed from the last one and their number.
        """
        UPDATE state SET json = json_set(json, '$.cameOn', json((
            WITH RECURSIVE came(day) AS
                (SELECT json ->> 'attendedOn' UNION ALL SELECT day - 1 FROM came WHERE day > (json ->> 'attendedOn') - (json ->> 'attendanceCount') + 1)
            SELECT json_group_array(day) FROM came)))
        WHERE part = 'Daily' AND json ->> 'attendedOn' > 0;
        """,
        // Of the request that opened it.
        "ALTER TABLE match ADD COLUMN key TEXT;",
        // How strong the opponent was to be, which until then followed from the last results.
        "ALTER TABLE match ADD COLUMN share REAL NOT NULL DEFAULT 0.9;",
    ];

    /// <exception cref="NewerWorldException">A later version has added steps.</exception>
    public static void RefuseNewer(Database database)
    {
        if (StepsOf(database) > steps.Length)
            throw new NewerWorldException();
    }

    /// <param name="last">Tests make older worlds.</param>
    public static void Upgrade(Database database, int last = int.MaxValue)
    {
        for (int done = StepsOf(database); done < Math.Min(steps.Length, last); done++)
            database.RunInTransaction(() => database.Execute($"{steps[done]} PRAGMA user_version = {done + 1};"));
    }

    static int StepsOf(Database database) => database.Read("PRAGMA user_version", row => row.GetInt32(0))[0];
}
