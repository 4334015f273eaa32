namespace Vellicor.Game;

/// <summary>A skill on a hero's page, with a button that buys its next level for gold. A click on the row opens the skill's description.</summary>
public sealed class HeroSkillRow : Component, iWindowListener
{
    public const float Height = 96f;

    /// <summary>The row updates its texts and its price every 30 frames.</summary>
    const int UpdateInterval = 30;

    Sprite icon = null!;    // assigned by Build
    Label nameLabel = null!, descriptionLabel = null!;
    PriceButton levelUpButton = null!;
    SkillData skill = null!;

    /// <summary>Whether the skill has a red dot, because the player should buy its next level.</summary>
    public bool IsDue => skill.IsLevelUpDue;

    /// <summary>Whether levels raise the skill's damage or healing, which the player notices sooner than a longer effect.</summary>
    public bool GrowsDamageOrHealing => skill.GrowsWithLevel(eLevelUpIncreaseType.DamageIncrease) || skill.GrowsWithLevel(eLevelUpIncreaseType.HealAmountIncrease);

    public SceneObject LevelUpButton => levelUpButton.Object;

    internal static HeroSkillRow Build(SceneObject list, SkillData skill)
    {
        ListRow row = Kit.ClickableRow(list, HeroCard.Width, Height);
        HeroSkillRow skillRow = row.Object.AddComponent<HeroSkillRow>();
        skillRow.skill = skill;
        row.Clicked = skillRow.OnClick_ShowSkill;
        skillRow.icon = row.AddSkill(skill);
        skillRow.nameLabel = row.AddTitle();
        skillRow.descriptionLabel = row.AddLine();
        skillRow.levelUpButton = row.AddPriceButton("", eAssetType.Gold, price: 0, onClicked: null);
        HeldRepeat.AddPurchase(skillRow.levelUpButton, skillRow.TryBuyLevel);
        skillRow.levelUpButton.KitButton.MarkWhile(() => skill.IsLevelUpDue);
        skillRow.UpdateTextsAndPrice();
        return skillRow;
    }

    public void UpdateTextsAndPrice()
    {
        nameLabel.Text = skill.GetTitleWithLevel();
        descriptionLabel.Text = skill.CanLevelUp(1) ? $"{skill.GetCoolTimeString()}    {skill.GetGrowthOfNextLevel()}" : skill.GetShortSkillDescription();
        levelUpButton.ShowPrice(eAssetType.Gold, skill.GetLevelUpCost(1), skill.CanLevelUp(1));
        levelUpButton.ShowCaptionOrLimit(!skill.CanLevelUp(1), Locale.Text("+{0} 레벨업", 1));
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateTextsAndPrice();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(UpdateInterval))
            UpdateTextsAndPrice();
    }

    void OnClick_ShowSkill()
    {
        const bool isOwnSkill = true;

        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SkillInfo, skill, isOwnSkill);
    }

    /// <summary>Buys the skill's next level.</summary>
    /// <returns>False if the skill has the highest level, or the player can't pay.</returns>
    bool TryBuyLevel()
    {
        if (!skill.TryBuyLevels(this, 1))
            return false;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon);
        UpdateTextsAndPrice();
        return true;
    }
}
