using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The dungeons and raids that the player enters.</summary>
sealed partial class BattleStrategy
{
    /// <summary>The cleared stages from which on the player enters the endless dungeon, the raids, and the dungeons of the ice kingdom.</summary>
    const int StageOfInfinity = 500, StageOfRaid = 1000, StageOfIce = 3000;

    /// <summary>The number of heroes that the basement dungeon requires.</summary>
    const int MinHeroesOfBasement = 5;

    /// <summary>Enters the dungeons that are open once a day and cost no ticket.</summary>
    void EnterDailyDungeons()
    {
        if (ClearedStage >= StageOfInfinity && IsOpenToday(eWorldMapDungeonType.InfinityDungeon))
            Fight("infinity", () => StartDailyDungeon<WorldMapInfinityDungeon>(Kind.WorldMapInfinityDungeon));
        if (ClearedStage < StageOfIce)
            return;

        if (Guild.IsJoinedGuild() && IsOpenToday(eWorldMapDungeonType.MaterialDungeon))
        {
            Fight("material", () =>
            {
                StartDailyDungeon<WorldMapMaterialDungeon>(Kind.WorldMapMaterialDungeon);
                ConfirmFormation();
            });
        }
        if (Player.GetAllocatedHeroCount() >= MinHeroesOfBasement && IsOpenToday(eWorldMapDungeonType.BasementDungeon))
            Fight("basement", () => StartDailyDungeon<WorldMapBasementDungeon>(Kind.WorldMapBasementDungeon));
    }

    static bool IsOpenToday(eWorldMapDungeonType dungeon) => DailyDungeonAccess.Get(dungeon).IsOpen(Player);

    static void StartDailyDungeon<T>(Kind window) where T : DailyDungeonWindow
    {
        Open(window);
        // This button chooses the potions for the battle.
        ClickButton(Captions.SelectAutomatically);
        TopWindow.GetRequiredComponent<T>().OnClick_BattleStart();
        // The game asks whether to start although the storage has no room for all rewards.
        if (Windows.IsTopWindow(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    /// <summary>
    /// Spends the tickets for dungeons. They suffice for two or three battles a visit, so each day another kind comes first: the world map's dungeons,
    /// the raid, or the other dungeons.
    /// </summary>
    void SpendDungeonTickets()
    {
        Action[] kinds = [EnterMapDungeons, EnterRaid, EnterDungeons];
        int firstIndex = Util.GetNowDateTime().DayOfYear % kinds.Length;
        foreach (Action enter in kinds[firstIndex..].Concat(kinds[..firstIndex]))
            enter();
    }

    /// <summary>Enters the dungeons of the world map that the player has cleared before, the last one first, and then the next new one.</summary>
    void EnterMapDungeons()
    {
        List<WorldMapDungeonInfo> allDungeons = Player.worldMapDungeonData.dungeonList;
        IEnumerable<WorldMapDungeonInfo> clearedDungeons = allDungeons.Where(dungeon => dungeon.IsCleared()).Reverse();
        IEnumerable<WorldMapDungeonInfo> nextDungeon = allDungeons.Where(dungeon => !dungeon.IsCleared()).Take(1);
        List<WorldMapDungeonInfo> chosenDungeons = [.. clearedDungeons, .. nextDungeon];
        foreach (WorldMapDungeonInfo dungeon in chosenDungeons)
        {
            if (dungeon.CanEnter() && Data.IsEnoughAsset(DungeonTicket, 1))
                Fight($"map {dungeon.level}", () => StartMapDungeon(dungeon));
        }
    }

    void StartMapDungeon(WorldMapDungeonInfo dungeon)
    {
        OpenTab(eMainMenu.WorldMap);
        game.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        DungeonOnMap unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First(unit => unit.Dungeon == dungeon);
        Windows.Show(unit, Kind.WorldMapDungeon, unit);
        ClickButton(Captions.SelectAutomatically);
        TopWindow.GetRequiredComponent<WorldMapDungeon>().OnClick_BattleStart();
    }

    /// <summary>Enters the first raid until the tickets are gone or the party has lost.</summary>
    void EnterRaid()
    {
        DungeonInfo raid = Player.dungeonData.GetRaidList()[0];
        bool hasGained = true;
        while (hasGained && ClearedStage >= StageOfRaid && Data.IsEnoughAsset(DungeonTicket, raid.TicketPrice))
            hasGained = EnterOrSweep("raid", raid, startBattle: () => ClickButton(Captions.StartBattle));
    }

    /// <summary>Enters each dungeon once. Every three days another dungeon comes first.</summary>
    void EnterDungeons()
    {
        const int daysPerDungeon = 3;
        List<DungeonInfo> dungeons = Player.dungeonData.GetDungeonList();
        int firstIndex = Util.GetNowDateTime().DayOfYear / daysPerDungeon % dungeons.Count;
        foreach (DungeonInfo dungeon in dungeons.Skip(firstIndex).Concat(dungeons.Take(firstIndex)))
        {
            if (Data.IsEnoughAsset(DungeonTicket, dungeon.TicketPrice))
                EnterOrSweep(dungeon.dungeonType.ToString(), dungeon, startBattle: () => { });
        }
    }

    /// <summary>Fights at the highest open level of a dungeon. If that is too hard, the rewards of the level below are claimed without a battle.</summary>
    /// <param name="startBattle">Does what is still needed to start the battle after the level was chosen.</param>
    /// <returns>Whether the player has got a reward.</returns>
    bool EnterOrSweep(string name, DungeonInfo dungeon, Action startBattle)
    {
        if (CanHopeToWin(name))
        {
            return Fight(name, () =>
            {
                TryPay(GetLevelRows(dungeon).First().EnterButton);
                game.Step(0.5f);
                startBattle();
            });
        }
        if (dungeon.maxClearLevel == 1)
            return false;
        TryPay(GetLevelRows(dungeon).ElementAt(1).EnterButton);
        game.Step(1f);
        BattleResultBanner.Instance.Close();
        return true;
    }

    /// <summary>Opens the list of a dungeon's levels.</summary>
    /// <returns>The rows of the list. The highest open level comes first.</returns>
    static IEnumerable<DungeonLevelRow> GetLevelRows(DungeonInfo dungeon)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        return PvPUI.Instance.Object.GetComponentsInChildren<DungeonLevelRow>();
    }
}
