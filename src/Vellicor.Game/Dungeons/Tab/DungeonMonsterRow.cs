using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows a monster that fights in a dungeon: its portrait, job, weapon and four main stats.</summary>
public sealed class DungeonMonsterRow : Component
{
    const float PortraitSize = 108f, PortraitFrameWidth = 6f, IconSize = 26f;

    /// <summary>The left edge of the texts and icons beside the portrait.</summary>
    const float TextLeft = 122f;

    const int StatColumns = 2;
    const float StatsTop = 44f, StatWidth = 190f, StatHeight = 34f;

    /// <summary>The shown stats with their icons. The icon of the attack depends on the monster's weapon.</summary>
    static readonly (eStatType Stat, string Icon)[] stats =
        [(eStatType.Attack, ""), (eStatType.Stamina, "health"), (eStatType.Defence, "shield"), (eStatType.MagicDefence, "rune")];

    readonly Label[] statLabels = new Label[stats.Length];

    /// <summary>The values of the shown stats: attack, stamina, defence and magic defence. It is empty if they aren't known.</summary>
    public long[] StatValues { get; private set; } = [];

    // Build sets these fields.
    Sprite portrait = null!, jobIcon = null!, weaponIcon = null!;
    Label nameLabel = null!;
    SceneObject statsParent = null!;

    eUnitID unitID;

    /// <summary>Shows a monster of the dungeon on the map whose window is open.</summary>
    public void Init(eUnitID unitID) => Show(unitID, UnitManager.GetUnitName(unitID), UnitManager.Instance.MeasureBossStats(unitID, eUnitRank.WorldMapDungeonBoss));

    /// <summary>
    /// Shows the boss of a dungeon with its stats at the highest level. For the raid, whose boss has no fixed stats, only the portrait is shown.
    /// </summary>
    public void Init(DungeonInfo dungeon)
    {
        long[] bossStats = dungeon.isDungeon ? UnitManager.Instance.GetDungeonBossStats(dungeon, dungeon.maxClearLevel) : [];
        Show(dungeon.GetBoss(), dungeon.GetName(), bossStats);
    }

    void Show(eUnitID unitID, string title, long[] statValues)
    {
        this.unitID = unitID;
        StatValues = statValues;
        eUnitJob job = Util.GetUnitJob(unitID);
        portrait.SpriteName = unitID.ToString().ToLowerInvariant();
        jobIcon.SpriteName = Util.GetJobIcon(job);
        weaponIcon.SpriteName = Util.GetAbilityWeaponIcon(job);
        nameLabel.Text = title;
        statsParent.SetActive(statValues.Length > 0);
        for (int i = 0; i < statValues.Length; i++)
            statLabels[i].Text = statValues[i].ToAbbFormat();
    }

    internal static DungeonMonsterRow Build(SceneObject parent, Vector2 position)
    {
        SceneObject root = Kit.Container(parent, "monster", new Rect(position.X, position.Y, 0f, 0f));
        DungeonMonsterRow monsterRow = root.AddComponent<DungeonMonsterRow>();
        var portraitFrame = new Rect(0f, 0f, PortraitSize, PortraitSize);
        Kit.NineSlice(root, portraitFrame, "portrait frame");
        monsterRow.portrait = Kit.Picture(root, portraitFrame.Expand(-PortraitFrameWidth), Util.GetAtlas(eAtlasType.UIIcon), "");

        const float jobIconTop = 4f;
        var jobIconBox = new Rect(TextLeft, jobIconTop, IconSize, IconSize);
        monsterRow.jobIcon = Kit.Icon(root, jobIconBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        monsterRow.jobIcon.AddTooltip(() => Util.GetJobName(Util.GetUnitJob(monsterRow.unitID)));
        const float nameLeft = TextLeft + IconSize + 6f, nameWidth = 376f, nameHeight = 34f;
        var nameBox = new Rect(nameLeft, 0f, nameWidth, nameHeight);
        monsterRow.nameLabel = Kit.Label(root, nameBox, "", Theme.RowTitle);

        monsterRow.statsParent = new SceneObject("stats", root);
        for (int i = 0; i < stats.Length; i++)
            monsterRow.BuildStat(i);
        return monsterRow;
    }

    void BuildStat(int index)
    {
        eStatType stat = stats[index].Stat;
        string icon = stats[index].Icon;
        int column = index % StatColumns;
        int row = index / StatColumns;
        float x = TextLeft + column * StatWidth;
        float y = StatsTop + row * StatHeight;
        var iconBox = new Rect(x, y, IconSize, IconSize);
        bool isAttack = stat == eStatType.Attack;
        Atlas? atlas = isAttack ? Util.GetAtlas(eAtlasType.UIIcon) : Kit.Icons;
        Sprite statIcon = Kit.Icon(statsParent, iconBox, atlas, icon);
        if (isAttack)
            weaponIcon = statIcon;
        statIcon.AddTooltip(() => $"{Util.GetStatName(stat, combineAttack: true)}\r\n{StatValues[index].ToNumberFormat()}");
        const float gap = 8f, valueWidth = 140f, valueHeight = 30f;
        var valueBox = new Rect(x + IconSize + gap, y - 2f, valueWidth, valueHeight);
        statLabels[index] = Kit.Label(statsParent, valueBox, "", Theme.Value);
    }
}
