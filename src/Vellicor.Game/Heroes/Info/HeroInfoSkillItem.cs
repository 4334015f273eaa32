namespace Vellicor.Game;

/// <summary>A skill of the shown hero, with its next level. A touch tells all about it.</summary>
public sealed class HeroInfoSkillItem : Component, iMessageBox
{
    public const float Height = 96f;
    const float IconSize = 72f, EffectTime = 0.5f;

    /// <summary>Frames from one look at gold and level to the next.</summary>
    const int Interval = 30;

    Sprite icon = null!;    // bound by Build
    Label skillName = null!, skillDesc = null!;
    PriceButton levelUpButton = null!;
    SkillData skill = null!;

    public bool IsDue => skill.IsLevelUpDue;
    public SceneObject LevelUpButton => levelUpButton.Object;

    internal static HeroInfoSkillItem Build(SceneObject list, SkillData skill)
    {
        const float width = HeroCard.Width;
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroInfoSkillItem item = row.Object.AddComponent<HeroInfoSkillItem>();
        (row.Clicked, item.skill) = (item.OnClick_Item, skill);
        var iconBox = new Rect(12f, 12f, IconSize, IconSize);
        Kit.NineSlice(row.Content, iconBox, "skill");
        item.icon = Kit.Icon(row.Content, iconBox.Expand(-8f), skill.GetAtlas(), skill.GetIcon());
        item.skillName = Kit.Label(row.Content, new Rect(98f, 14f, 420f, 30f), "", Theme.RowTitle);
        item.skillDesc = Kit.Label(row.Content, new Rect(98f, 50f, 420f, 26f), "", Theme.Hint);
        item.levelUpButton = Kit.PriceButton(row.Content, new Rect(width - 156f, 11f, 144f, 74f), "", eAssetType.Gold, 0, clicked: null);
        HeldRepeat.Add(item.levelUpButton.Button, item.LevelUp);
        item.levelUpButton.Button.MarkWhile(() => skill.IsLevelUpDue);
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        skillName.Text = skill.GetTitleWithLevel();
        skillDesc.Text = skill.GetShortSkillDescription();
        levelUpButton.ShowPrice(eAssetType.Gold, skill.GetLevelUpCost(1), skill.CanLevelUp(1));
        levelUpButton.ShowLimitReached(!skill.CanLevelUp(1), Locale.Text("+{0} 레벨업", 1));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(Interval))
            UpdateInfo();
    }

    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SkillInfo, skill, true);
    }

    /// <returns>Whether it can be paid once more.</returns>
    bool LevelUp()
    {
        if (!skill.TryBuyLevels(this, 1))
            return false;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        UpdateInfo();
        return levelUpButton.IsPayable;
    }
}
