using System.Collections;
using System.Numerics;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>What a hero is good at, before any level: a star of eight stats and their values.</summary>
public sealed class StatGraph : Component
{
    public const float Height = 216f;
    const float Radius = 80f, IconSize = 24f, GrowTime = 0.2f;

    /// <summary>The stats in the order of their values, each with its place in the star, clockwise from the top.</summary>
    static readonly (eStatType Stat, string Icon, int Corner)[] stats =
    [
        (Attack,       "sword",         6),
        (Stamina,      "health",        7),
        (Defence,      "shield",        5),
        (MagicDefence, "rune",          0),
        (Haste,        "speed",         4),
        (Cooltime,     "clock",         1),
        (Tough,        "helmet",        3),
        (Critical,     "fire",          2),
    ];

    readonly Label[] statType = new Label[stats.Length], statValue = new Label[stats.Length];
    /// <summary>The pictures for attack: a mage's is a staff.</summary>
    readonly List<Sprite> attackIcons = [];
    StatPolygon statPolygon = null!;    // bound by Build

    public void Show(UserCharacterInfo hero)
    {
        StopRoutines();
        foreach (Sprite weapon in attackIcons)
            weapon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetAbilityWeaponIcon(hero.GetJob()));
        for (int i = 0; i < stats.Length; i++)
            statType[i].Text = Util.GetStatName(stats[i].Stat, hero.GetJob());
        StartRoutine(coUpdateGraph(hero));
    }

    IEnumerator coUpdateGraph(UserCharacterInfo hero)
    {
        for (float time = 0f; time < GrowTime; time += FrameTime)
        {
            Draw(hero, Easings.Out(time / GrowTime));
            yield return null;
        }
        Draw(hero, 1f);
    }

    /// <param name="share">How much of the values has grown.</param>
    void Draw(UserCharacterInfo hero, float share)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            var (stat, _, corner) = stats[i];
            statValue[i].Text = Util.IsLongValueType(stat)
                ? (share == 1f ? hero.GetDefaultStatLongValue(stat) : (long)(hero.GetDefaultStatLongValue(stat) * (double)share)).ToNumberFormat()
                : Phrase.Percent((hero.GetDefaultStatFloatValuePercentage(stat) * share).ToDecimalPointFormat(1));
            statPolygon.Corners[corner] = StatPolygon.GetPointTowardsCorner(corner, Radius * share * hero.baseStatGrade[(int)stat] / 5f);
        }
    }

    internal static StatGraph Build(SceneObject parent, Rect box)
    {
        SceneObject root = Kit.Container(parent, "stats", box);
        StatGraph graph = root.AddComponent<StatGraph>();
        Kit.NineSlice(root, new Rect(0f, 0f, box.Width, box.Height), "well");
        graph.statPolygon = StatPolygon.Build(root, new Vector2(Height / 2f + 4f, Height / 2f), Radius);
        const float rowHeight = 25f, x = Height + 24f;
        for (int i = 0; i < stats.Length; i++)
        {
            var (stat, icon, corner) = stats[i];
            Vector2 place = StatPolygon.GetPointTowardsCorner(corner, Radius + 14f) - new Vector2(IconSize / 2f);
            Sprite inStar = Kit.Icon(graph.statPolygon.Object, new Rect(place.X, place.Y, IconSize, IconSize), icon);
            float y = 8f + i * rowHeight;
            Sprite inRow = Kit.Icon(root, new Rect(x, y + 1f, IconSize - 2f, IconSize - 2f), icon);
            if (stat == Attack)
                graph.attackIcons.AddRange([inStar, inRow]);
            graph.statType[i] = Kit.Label(root, new Rect(x + 30f, y, 220f, rowHeight), "", Theme.ValueName with { Size = 18f });
            graph.statValue[i] = Kit.Label(root, new Rect(box.Width - 116f, y, 100f, rowHeight), "", Theme.Value with { Size = 18f }, TextAlign.Right);
        }
        return graph;
    }
}
