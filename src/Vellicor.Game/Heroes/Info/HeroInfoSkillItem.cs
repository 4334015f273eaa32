/*
 * Shows one skill with its texts and sells its next level for gold. UpdateInfo alone writes the
 * texts and the price. It runs at the end of Build, after a message box closes, after a purchase
 * and at a fixed interval, so that changes made elsewhere appear too.
 */
namespace Vellicor.Game;

/// <summary>A skill of the shown hero, with its next level. A touch tells all about it.</summary>
public sealed class HeroInfoSkillItem : Component, iMessageBox
{
    public const float Height = 96f;
    const float EffectTime = 0.5f;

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
        ListRow row = Kit.ClickableRow(list, HeroCard.Width, Height);
        HeroInfoSkillItem item = row.Object.AddComponent<HeroInfoSkillItem>();
        item.skill = skill;
        row.Clicked = item.OnClick_Item;
        item.icon = row.AddSkill(skill);
        item.skillName = row.AddTitle();
        item.skillDesc = row.AddLine();
        item.levelUpButton = row.AddPriceButton("", eAssetType.Gold, price: 0, clicked: null);
        HeldRepeat.Add(item.levelUpButton.Button, item.LevelUp);
        item.levelUpButton.Button.MarkWhile(() => skill.IsLevelUpDue);
        // Fills in the empty texts and the price of 0 from above, so it must come after the labels
        // and the button are assigned.
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        skillName.Text = skill.GetTitleWithLevel();
        skillDesc.Text = skill.GetShortSkillDescription();
        // The price and the check are both for exactly one level, the same number that LevelUp
        // buys.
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
        // Passing this row as the listener brings the result to OnResult, which updates the texts.
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SkillInfo, skill, true);
    }

    /// <returns>Whether it can be paid once more.</returns>
    bool LevelUp()
    {
        // If the purchase fails, the row shows no effect and returns false.
        if (!skill.TryBuyLevels(this, 1))
            return false;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        // The update comes before IsPayable is read, so that the answer concerns the next level
        // and not the one just bought.
        UpdateInfo();
        return levelUpButton.IsPayable;
    }
}
