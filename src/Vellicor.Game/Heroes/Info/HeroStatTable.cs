using System.Numerics;

namespace Vellicor.Game;

/// <summary>A table of all stats of a hero. For each stat, it shows the value in short and in full, and the highest possible value.</summary>
public sealed class HeroStatTable : Component
{
    const float HeadingHeight = 26f;

    readonly List<HeroStatRow> rows = [];
    ListPanel list = null!;    // assigned by Build

    internal static HeroStatTable Build(SceneObject parent, Rect box)
    {
        const float rowPitch = HeroStatRow.Height + 6f;

        SceneObject root = Kit.Container(parent, "ability", box);
        HeroStatTable table = root.AddComponent<HeroStatTable>();
        HeroStatRow.BuildHeadings(root, new Rect(0f, 0f, box.Width, HeadingHeight), "축약 수치", "실제 수치", "최대 수치");
        var listBox = new Rect(0f, HeadingHeight, box.Width, box.Height - HeadingHeight);
        table.list = Kit.List(root, listBox, new Vector2(box.Width, rowPitch), hasBackground: false);

        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            table.AddRow(stat);
        table.AddRow(HeroStatRow.BattlePower);
        return table;
    }

    void AddRow(eStatType stat) => rows.Add(HeroStatRow.Build(list.Content, stat));

    public void Show(Hero hero)
    {
        foreach (HeroStatRow row in rows)
            row.Init(hero);
        list.Reposition();
        list.Scroll.ResetView();
    }

    public void UpdateRows()
    {
        foreach (HeroStatRow row in rows)
            row.UpdateValuesAndPrice();
    }
}
