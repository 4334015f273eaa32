using System.Collections;
using System.Numerics;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// Shows a hero's base stats, which don't depend on levels: on the left as a polygon whose corners stand for eight stats, on the right as a table of their
/// values.
/// </summary>
public sealed class StatGraph : Component
{
    public const float Height = 216f;

    /// <summary>Distance from the middle of the polygon to the corner of a stat that has the highest grade.</summary>
    const float Radius = 80f;

    /// <summary>The highest grade of a base stat. Its corner lies on the polygon's outermost line.</summary>
    const float MaxStatGrade = 5f;

    const float IconSize = 24f;

    /// <summary>Seconds in which polygon and values grow to their full size.</summary>
    const float GrowTime = 0.2f;

    /// <summary>The stats in the order of the table. Corner is the index of the polygon's corner, clockwise from the top.</summary>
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

    readonly Label[] nameLabels = new Label[stats.Length], valueLabels = new Label[stats.Length];

    /// <summary>
    /// The icons for the attack stat: one beside the polygon and one in the table. They show the weapon that the hero's job uses, so they change with the hero.
    /// </summary>
    readonly List<Sprite> weaponIcons = [];

    StatPolygon statPolygon = null!;    // assigned by Build

    public void Show(Hero hero)
    {
        StopRoutines();
        foreach (Sprite weaponIcon in weaponIcons)
            weaponIcon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), Util.GetAbilityWeaponIcon(hero.GetJob()));
        for (int i = 0; i < stats.Length; i++)
            nameLabels[i].Text = Util.GetStatName(stats[i].Stat, hero.GetJob());
        StartRoutine(coGrowStats(hero));
    }

    /// <summary>Animates the polygon and the values, which grow from zero to their full size.</summary>
    IEnumerator coGrowStats(Hero hero)
    {
        for (float elapsed = 0f; elapsed < GrowTime; elapsed += FrameTime)
        {
            ShowStats(hero, Easings.Out(elapsed / GrowTime));
            yield return null;
        }
        ShowStats(hero, shownRatio: 1f);
    }

    /// <param name="shownRatio">How far the animation is. At 0 all values are zero, at 1 they have their full size.</param>
    void ShowStats(Hero hero, float shownRatio)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            eStatType stat = stats[i].Stat;
            int corner = stats[i].Corner;
            valueLabels[i].Text = GetValueText(hero, stat, shownRatio);
            float distance = Radius * shownRatio * hero.baseStatGrade[(int)stat] / MaxStatGrade;
            statPolygon.Corners[corner] = StatPolygon.GetPointTowardsCorner(corner, distance);
        }
    }

    static string GetValueText(Hero hero, eStatType stat, float shownRatio)
    {
        if (!Util.IsWholeAmount(stat))
            return Phrase.Percent((hero.GetDefaultStatFloatValuePercentage(stat) * shownRatio).ToDecimalPointFormat(1));

        long fullValue = hero.GetDefaultStatLongValue(stat);
        bool isAnimationOver = shownRatio == 1f;
        long shownValue = isAnimationOver ? fullValue : MultiplyRoughly(fullValue, shownRatio);
        return shownValue.ToNumberFormat();
    }

    /// <summary>
    /// Multiplies a value by a factor. For very large values, the last digits of the result are wrong, but they are only shown during an animation, when nobody
    /// can read them.
    /// </summary>
    static long MultiplyRoughly(long value, float factor) => (long)(value * (double)factor);

    internal static StatGraph Build(SceneObject parent, Rect box)
    {
        SceneObject root = Kit.Container(parent, "stats", box);
        StatGraph graph = root.AddComponent<StatGraph>();
        Kit.NineSlice(root, new Rect(0f, 0f, box.Width, box.Height), "well");
        const float marginLeftOfPolygon = 4f;
        var polygonCentre = new Vector2(marginLeftOfPolygon + Height / 2f, Height / 2f);
        graph.statPolygon = StatPolygon.Build(root, polygonCentre, Radius);
        for (int i = 0; i < stats.Length; i++)
        {
            Sprite cornerIcon = graph.BuildCornerIcon(i);
            Sprite rowIcon = graph.BuildRow(i, box.Width);
            bool showsWeaponOfHero = stats[i].Stat == Attack;
            if (showsWeaponOfHero)
                graph.weaponIcons.AddRange([cornerIcon, rowIcon]);
        }
        return graph;
    }

    /// <summary>Builds a stat's icon beside the polygon, a little outside the corner that stands for this stat.</summary>
    Sprite BuildCornerIcon(int index)
    {
        const float distance = Radius + 14f;

        Vector2 topLeft = StatPolygon.GetPointTowardsCorner(stats[index].Corner, distance) - new Vector2(IconSize / 2f);
        return Kit.Icon(statPolygon.Object, new Rect(topLeft.X, topLeft.Y, IconSize, IconSize), stats[index].Icon);
    }

    /// <summary>Builds a row of the table: a stat's icon, its name and its value.</summary>
    /// <returns>The icon.</returns>
    Sprite BuildRow(int index, float graphWidth)
    {
        const float tableTop = 8f, rowHeight = 25f, iconSize = 22f;
        const float widthOfPolygon = Height, gapBesidePolygon = 24f;
        const float iconX = widthOfPolygon + gapBesidePolygon, nameX = iconX + 30f, nameWidth = 220f, valueWidth = 100f, rightMargin = 16f;

        float y = tableTop + index * rowHeight;
        var iconBox = new Rect(iconX, y + 1f, iconSize, iconSize);
        var nameBox = new Rect(nameX, y, nameWidth, rowHeight);
        var valueBox = new Rect(graphWidth - rightMargin - valueWidth, y, valueWidth, rowHeight);
        nameLabels[index] = Kit.Label(Object, nameBox, "", Theme.ValueName with { Size = 18f });
        valueLabels[index] = Kit.Label(Object, valueBox, "", Theme.Value with { Size = 18f }, TextAlign.Right);
        return Kit.Icon(Object, iconBox, stats[index].Icon);
    }
}
