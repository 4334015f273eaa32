using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

public sealed partial class HeroPromotion
{
    const float StepHeight = 76f;
    const float SkillSize = 60f;

    /// <summary>The backgrounds of the window's rows. There is a row for each promotion, from the first grade to the highest.</summary>
    readonly List<Sprite> stepBackgrounds = [];

    /// <summary>The labels that say what each promotion adds to the hero's stats.</summary>
    readonly List<Label> growthLabels = [];

    /// <summary>The icons of the skills that promotions bring. Every second promotion brings no skill, and has null here.</summary>
    readonly SkillIcon?[] skillIcons = new SkillIcon?[Hero.GradeFactors.Length - 1];

    readonly MaterialCell[] materialCells = new MaterialCell[2];

    GradeChange gradeChange = null!;    // assigned by Build
    PriceButton promoteButton = null!;

    [Window(eWindowType.HeroPromotion)]
    public static SceneObject Build() => Kit.Window<HeroPromotion>("영웅 승급", (window, body) =>
    {
        const float materialsLeft = 169f, materialPitch = 204f;

        window.gradeChange = GradeChange.Build(body.Object, body.ReserveBox(GradeChange.Height));
        for (int i = 0; i < window.skillIcons.Length; i++)
            window.AddStep(body.Object, i, body.ReserveBox(StepHeight));
        Rect materialBox = body.ReserveBox(MaterialCell.Height);
        for (int i = 0; i < window.materialCells.Length; i++)
            window.materialCells[i] = MaterialCell.Build(body.Object, materialBox.Centre.X - materialsLeft + i * materialPitch, materialBox.Y, window);
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "영웅 승급 후 강화 레벨은 그대로 유지됩니다.", Theme.Hint, TextAlign.Centre);
        body.AddSpace(8f);

        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        const long never = long.MaxValue;
        window.promoteButton = body.PriceButton("승급", eAssetType.Gold, price: 0, window.OnClick_Promote);
        window.promoteButton.AbbreviateFrom = never;
        window.promoteButton.KitButton.MarkWhile(() => window.promoteButton.IsPayable && window.hero.IsPromotionDue);
    }, WindowSize.Medium);

    /// <param name="index">0 for the promotion from the first grade to the second.</param>
    void AddStep(SceneObject content, int index, Rect box)
    {
        const float starLeft = 14f, starSize = 24f, gradesLeft = 42f, gradesWidth = 70f;
        const float growthLeft = 116f, growthMarginY = 4f, rightMargin = 12f, skillMargin = 8f;

        Panel row = Kit.Panel(content, "step", box);
        stepBackgrounds.Add(Kit.NineSlice(row.Object, new Rect(0f, 0f, box.Width, box.Height), "row"));

        int gradeBefore = FirstGrade + index;
        int gradeAfter = gradeBefore + 1;
        var starBox = new Rect(starLeft, (StepHeight - starSize) / 2f, starSize, starSize);
        var gradesBox = new Rect(gradesLeft, 0f, gradesWidth, box.Height);
        Kit.NineSlice(row.Object, starBox, "star");
        Kit.Label(row.Object, gradesBox, $"{gradeBefore} → {gradeAfter}", Theme.RowTitle);

        float growthWidth = box.Width - growthLeft - rightMargin;
        if (BringsSkill(index))
        {
            skillIcons[index] = AddSkillIcon(row);
            growthWidth -= SkillSize + skillMargin;
        }
        var growthBox = new Rect(growthLeft, growthMarginY, growthWidth, box.Height - 2f * growthMarginY);
        growthLabels.Add(Kit.Label(row.Object, growthBox, "", Theme.Value with { Size = 18f }, fit: TextFit.Wrap));
    }

    /// <summary>Adds an icon at the right end of a row.</summary>
    static SkillIcon AddSkillIcon(Panel row)
    {
        const float rightMargin = 10f;
        return Kit.Skill(row.Object, row.Width - SkillSize - rightMargin, (row.Height - SkillSize) / 2f, SkillSize);
    }

    /// <summary>What a promotion adds, such as "Attack, health, defence, magic defence +100 %".</summary>
    /// <param name="index">0 for the promotion from the first grade to the second.</param>
    static string GetGrowthText(Hero hero, int index)
    {
        eStatType[] raisedStats = [Attack, Stamina, Defence, MagicDefence];
        string statNames = Phrase.List(raisedStats.Select(stat => Util.GetStatName(stat, hero.GetJob())));
        int growthPercent = 100 * Hero.GradeFactors[index + 1] / Hero.GradeFactors[index] - 100;
        return $"{statNames} +{Phrase.Percent(growthPercent)}";
    }
}
