using System.Numerics;

namespace Vellicor.Game;

/// <summary>A table of all stats of a hero. For each stat, it shows the value in short and in full, and the highest possible value.</summary>
public sealed class HeroInfoAbility : Component
{
    const float HeadingHeight = 26f;

    readonly List<HeroStatRow> itemList = [];
    ListPanel list = null!;    // assigned by Build

    internal static HeroInfoAbility Build(SceneObject parent, Rect box)
    {
        const float rowPitch = HeroStatRow.Height + 6f;

        SceneObject root = Kit.Container(parent, "ability", box);
        HeroInfoAbility table = root.AddComponent<HeroInfoAbility>();
        HeroStatRow.BuildHeadings(root, new Rect(0f, 0f, box.Width, HeadingHeight), "축약 수치", "실제 수치", "최대 수치");
        var listBox = new Rect(0f, HeadingHeight, box.Width, box.Height - HeadingHeight);
        table.list = Kit.List(root, listBox, new Vector2(box.Width, rowPitch), hasBackground: false);

        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            table.AddRow(stat);
        table.AddRow(HeroStatRow.BattlePower);
        return table;
    }

    void AddRow(eStatType stat) => itemList.Add(HeroStatRow.Build(list.Content, stat));

    public void Show(Hero hero)
    {
        foreach (HeroStatRow row in itemList)
            row.Init(hero);
        list.Reposition();
        list.Scroll.ResetView();
    }

    public void UpdateInfo()
    {
        foreach (HeroStatRow row in itemList)
            row.UpdateStatInfo();
    }
}
