namespace Vellicor.Game;

/// <summary>A skill on a hero's page, with a button that buys its next level for gold. A click on the row opens the skill's description.</summary>
public sealed class HeroSkillRow : Component, iWindowListener
{
    public const float Height = 96f;

    /// <summary>Seconds for which the effect of a new level is shown.</summary>
    const float EffectTime = 0.5f;

    /// <summary>The row updates its texts and its price every 30 frames.</summary>
    const int UpdateInterval = 30;

    Sprite icon = null!;    // assigned by Build
    Label skillName = null!, skillDesc = null!;
    PriceButton levelUpButton = null!;
    SkillData skill = null!;

    /// <summary>Whether a mark leads to the skill, because the player should buy its next level.</summary>
    public bool IsDue => skill.IsLevelUpDue;

    public SceneObject LevelUpButton => levelUpButton.Object;

    internal static HeroSkillRow Build(SceneObject list, SkillData skill)
    {
        ListRow row = Kit.ClickableRow(list, HeroCard.Width, Height);
        HeroSkillRow heroSkillRow = row.Object.AddComponent<HeroSkillRow>();
        heroSkillRow.skill = skill;
        row.Clicked = heroSkillRow.OnClick_Item;
        heroSkillRow.icon = row.AddSkill(skill);
        heroSkillRow.skillName = row.AddTitle();
        heroSkillRow.skillDesc = row.AddLine();
        heroSkillRow.levelUpButton = row.AddPriceButton("", eAssetType.Gold, price: 0, clicked: null);
        HeldRepeat.Add(heroSkillRow.levelUpButton.KitButton, heroSkillRow.BuyLevel);
        heroSkillRow.levelUpButton.KitButton.MarkWhile(() => skill.IsLevelUpDue);
        heroSkillRow.UpdateInfo();
        return heroSkillRow;
    }

    public void UpdateInfo()
    {
        skillName.Text = skill.GetTitleWithLevel();
        skillDesc.Text = skill.GetShortSkillDescription();
        levelUpButton.ShowPrice(eAssetType.Gold, skill.GetLevelUpCost(1), skill.CanLevelUp(1));
        levelUpButton.ShowCaptionOrLimit(!skill.CanLevelUp(1), Locale.Text("+{0} 레벨업", 1));
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateInfo();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(UpdateInterval))
            UpdateInfo();
    }

    void OnClick_Item()
    {
        const bool isMine = true;

        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SkillInfo, skill, isMine);
    }

    /// <summary>Buys the skill's next level.</summary>
    /// <returns>Whether the player can pay for another level. If not, the button stops buying levels while it is kept pressed.</returns>
    bool BuyLevel()
    {
        if (!skill.TryBuyLevels(this, 1))
            return false;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        UpdateInfo();
        bool canBuyAgain = levelUpButton.IsPayable;
        return canBuyAgain;
    }
}
