using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

public sealed partial class HeroPromotion
{
    const float StepHeight = 76f, SkillSize = 60f;

    readonly List<Sprite> steps = [];
    readonly List<Label> growth = [];
    /// <summary>Every other grade brings a skill.</summary>
    readonly SkillItem?[] skillIcon = new SkillItem?[UserCharacterInfo.GradeFactors.Length - 1];
    readonly MaterialCell[] materials = new MaterialCell[2];
    GradeChange change = null!;    // bound by Build
    PriceButton okButton = null!;

    [Window(eMessageBoxType.HeroPromotion)]
    public static SceneObject Build() => Kit.Window<HeroPromotion>("영웅 승급", (window, body) =>
    {
        window.change = GradeChange.Build(body.Object, body.TakeHeight(GradeChange.Height));
        for (int i = 0; i < window.skillIcon.Length; i++)
            window.AddStep(body.Object, i, body.TakeHeight(StepHeight));
        Rect box = body.TakeHeight(MaterialCell.Height);
        for (int i = 0; i < window.materials.Length; i++)
            window.materials[i] = MaterialCell.Build(body.Object, box.Centre.X - 169f + i * 204f, box.Y, window);
        Kit.TranslatedLabel(body.Object, body.TakeHeight(28f), "영웅 승급 후 강화 레벨은 그대로 유지됩니다.", Theme.Hint, TextAlign.Centre);
        body.AddSpace(8f);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.PriceButton("승급", eAssetType.Gold, 0, window.OnClick_Process, button =>
        {
            (window.okButton = button).AbbreviateFrom = long.MaxValue;
            button.Button.MarkWhile(() => button.IsPayable && window.hero.IsPromotionDue);
        });
    }, WindowSize.Medium);

    void AddStep(SceneObject content, int index, Rect box)
    {
        Panel row = Kit.Panel(content, "step", box);
        steps.Add(Kit.NineSlice(row.Object, new Rect(0f, 0f, box.Width, box.Height), "row"));
        Kit.NineSlice(row.Object, new Rect(14f, 26f, 24f, 24f), "star");
        Kit.Label(row.Object, new Rect(42f, 0f, 70f, box.Height), $"{index + 1} → {index + 2}", Theme.RowTitle);
        bool hasSkill = index % 2 == 1;
        growth.Add(Kit.Label(row.Object, new Rect(116f, 4f, box.Width - 128f - (hasSkill ? SkillSize + 8f : 0f), box.Height - 8f),
            "", Theme.Value with { Size = 18f }, fit: TextFit.Wrap));
        if (hasSkill)
            skillIcon[index] = Kit.Skill(row.Object, box.Width - SkillSize - 10f, (box.Height - SkillSize) / 2f, SkillSize);
    }

    static string GetGrowth(UserCharacterInfo hero, int step)
    {
        string stats = Phrase.List(new[] { Attack, Stamina, Defence, MagicDefence }.Select(stat => Util.GetStatName(stat, hero.GetJob())));
        return $"{stats} +{Phrase.Percent(100 * UserCharacterInfo.GradeFactors[step + 1] / UserCharacterInfo.GradeFactors[step] - 100)}";
    }
}
