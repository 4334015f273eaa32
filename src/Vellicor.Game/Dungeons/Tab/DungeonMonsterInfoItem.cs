/*
 * Shows one monster's face, job, weapon and name beside a grid of stats. Build creates the widgets
 * with empty texts, and both Init overloads fill them through Show, so Build has to run first. The
 * tooltips are attached only once, but their callbacks read unitID and realStats when they run, so
 * they follow the monster that was shown last.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A monster that waits in a dungeon: face, job, weapon and its four main stats.</summary>
public sealed class DungeonMonsterInfoItem : Component
{
    const float FaceSize = 108f, IconSize = 26f;

    /// <summary>
    /// The position of an entry ties its icon to its label in statLabels and its value in
    /// realStats, so the amounts given to Show must have this order. The attack has no icon name
    /// because Show picks one by the monster's job.
    /// </summary>
    static readonly (eStatType Stat, string Icon)[] stats =
        [(eStatType.Attack, ""), (eStatType.Stamina, "health"), (eStatType.Defence, "shield"), (eStatType.MagicDefence, "rune")];

    readonly Label[] statLabels = new Label[stats.Length];
    long[] realStats = [];
    Sprite portrait = null!, classIcon = null!, weaponIcon = null!;    // bound by Build
    Label unitName = null!;
    SceneObject statPlace = null!;
    eUnitID unitID;

    /// <summary>A monster of the world map's dungeon that is chosen there.</summary>
    public void Init(eUnitID unitID) => Show(unitID, UnitManager.GetUnitName(unitID), UnitManager.Instance.GetBossStats(unitID, eUnitLevelType.WorldMapDungeonBoss));

    /// <summary>The boss that waits at the highest level. Of a raid's only the face is known.</summary>
    public void Init(DungeonInfo dungeon) =>
        Show(dungeon.GetBoss(), dungeon.GetName(), dungeon.isDungeon ? UnitManager.Instance.GetDungeonBossStats(dungeon, dungeon.maxClearLevel) : []);

    /// <summary>
    /// An empty array hides the stats and leaves the old texts in the hidden labels. More than four
    /// amounts would run past the end of statLabels.
    /// </summary>
    void Show(eUnitID unitID, string title, long[] amounts)
    {
        (this.unitID, realStats) = (unitID, amounts);
        eUnitJob job = Util.GetUnitJob(unitID);
        portrait.SpriteName = unitID.ToString().ToLowerInvariant();
        classIcon.SpriteName = Util.GetJobIcon(job);
        weaponIcon.SpriteName = Util.GetAbilityWeaponIcon(job);
        unitName.Text = title;
        statPlace.SetActive(realStats.Length > 0);
        for (int i = 0; i < realStats.Length; i++)
            statLabels[i].Text = realStats[i].ToAbbFormat();
    }

    internal static DungeonMonsterInfoItem Build(SceneObject parent, Vector2 place)
    {
        SceneObject root = Kit.Container(parent, "monster", new Rect(place.X, place.Y, 0f, 0f));
        DungeonMonsterInfoItem item = root.AddComponent<DungeonMonsterInfoItem>();
        Kit.NineSlice(root, new Rect(0f, 0f, FaceSize, FaceSize), "portrait frame");
        item.portrait = Kit.Picture(root, new Rect(6f, 6f, FaceSize - 12f, FaceSize - 12f), Util.GetAtlas(eAtlasType.UIIcon), "");
        item.classIcon = Kit.Icon(root, new Rect(122f, 4f, IconSize, IconSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        item.classIcon.AddTooltip(() => Util.GetJobName(Util.GetUnitJob(item.unitID)));
        item.unitName = Kit.Label(root, new Rect(154f, 0f, 376f, 34f), "", Theme.RowTitle);
        item.statPlace = new SceneObject("stats", root);
        for (int i = 0; i < stats.Length; i++)
        {
            // The tooltip needs its own copy: a for loop shares one i between its passes, so the
            // callback would later read 4, beyond the last stat.
            int index = i;
            var (stat, icon) = stats[i];
            // Fills two columns row by row: index 3 gives x = 122 + 190 = 312 and y = 44 + 34 =
            // 78.
            float x = 122f + i % 2 * 190f, y = 44f + i / 2 * 34f;
            Sprite picture = Kit.Icon(item.statPlace, new Rect(x, y, IconSize, IconSize), i == 0 ? Util.GetAtlas(eAtlasType.UIIcon) : Kit.Icons, icon);
            picture.AddTooltip(() => $"{Util.GetStatName(stat, combineAttack: true)}\r\n{item.realStats[index].ToNumberFormat()}");
            // Show changes this icon with each monster, while the other three stay as built.
            if (i == 0)
                item.weaponIcon = picture;
            item.statLabels[i] = Kit.Label(item.statPlace, new Rect(x + IconSize + 8f, y - 2f, 140f, 30f), "", Theme.Value);
        }
        return item;
    }
}
