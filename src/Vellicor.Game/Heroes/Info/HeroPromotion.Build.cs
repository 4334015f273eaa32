using System.Numerics;

namespace Vellicor.Game;

public sealed partial class HeroPromotion
{
    const float StepHeight = 76f, SkillSize = 60f;

    /// <summary>Gold needs more room than the two materials.</summary>
    static readonly float[] costX = [0f, 236f, 418f, 600f];

    readonly List<Sprite> steps = [];
    /// <summary>Every other grade brings a skill.</summary>
    readonly SkillItem?[] skillIcon = new SkillItem?[UserCharacterInfo.GradeFactors.Length - 1];
    readonly PromotionCost[] costs = new PromotionCost[3];
    GradeChange change = null!;    // bound by Build
    KitButton okButton = null!;

    [Window(eMessageBoxType.HeroPromotion)]
    public static SceneObject Build() => Kit.Window<HeroPromotion>("영웅 승급", (window, body) =>
    {
        window.change = GradeChange.Build(body.Object, body.Take(GradeChange.Height));
        for (int i = 0; i < window.skillIcon.Length; i++)
            window.AddStep(body.Object, i, body.Take(StepHeight));
        Rect box = body.Take(PromotionCost.Height);
        Action[] buy = [window.OnClick_Gold, () => window.OnClick_Item(hero => hero.GetUpgradeEssence()),
            () => window.OnClick_Item(hero => hero.GetUpgradeMaterial())];
        for (int i = 0; i < buy.Length; i++)
            window.costs[i] = PromotionCost.Build(body.Object, new Vector2(box.X + costX[i], box.Y), costX[i + 1] - costX[i] - 8f, buy[i]);
        Kit.Text(body.Object, body.Take(28f), "영웅 승급 후 강화 레벨은 그대로 유지됩니다.", Look.Hint, TextAlign.Centre);
        body.Space(8f);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("승급", window.OnClick_Process, button => window.okButton = button);
    }, WindowSize.Medium);

    void AddStep(SceneObject content, int index, Rect box)
    {
        Panel row = Kit.Panel(content, "step", box);
        steps.Add(Kit.Plate(row.Object, new Rect(0f, 0f, box.Width, box.Height), "row"));
        Kit.Plate(row.Object, new Rect(14f, 26f, 24f, 24f), "star");
        Kit.Raw(row.Object, new Rect(42f, 0f, 70f, box.Height), $"{index + 1} → {index + 2}", Look.RowTitle);
        string stats = Phrase.List(Util.GetStatName(eStatType.Attack, combineAttack: false), Util.GetStatName(eStatType.Stamina, combineAttack: true),
            Util.GetStatName(eStatType.Defence, combineAttack: true), Util.GetStatName(eStatType.MagicDefence, combineAttack: true));
        int growth = 100 * UserCharacterInfo.GradeFactors[index + 1] / UserCharacterInfo.GradeFactors[index] - 100;
        bool hasSkill = index % 2 == 1;
        Kit.Raw(row.Object, new Rect(116f, 4f, box.Width - 128f - (hasSkill ? SkillSize + 8f : 0f), box.Height - 8f),
            $"{stats} +{Phrase.Percent(growth)}", Look.Value with { Size = 18f }, fit: TextFit.Wrap);
        if (hasSkill)
            skillIcon[index] = Kit.Skill(row.Object, box.Width - SkillSize - 10f, (box.Height - SkillSize) / 2f, SkillSize);
    }
}
