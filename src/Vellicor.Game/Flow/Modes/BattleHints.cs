using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The badges beside a battle away from the ladder: on the left the effects that make a team stronger or weaker, on the right the active potions.
/// </summary>
public sealed class BattleHints : SingletonComponent<BattleHints>, iWindowListener
{
    const float Size = 56f, Pitch = 64f;

    /// <summary>A badge for an effect.</summary>
    /// <param name="GetChange">Returns the strength of the effect in percent: 20 for an increase by 20 %, −20 for a decrease, 0 for no effect.</param>
    /// <param name="GetExplanation">Returns the text that is shown when the player touches the badge. Its parameter is the result of GetChange.</param>
    sealed record BadgeDesign(string Icon, Func<int> GetChange, Func<int, string> GetExplanation);

    /// <summary>
    /// The badges on the left of the battlefield, which say what makes a team stronger or weaker. They are in the order of <see cref="eBuffInfo"/>.
    /// </summary>
    static readonly BadgeDesign[] badgeDesigns =
    [
        new("heart", () => Unit.HasStaminaBuff ? (int)Util.ToLong(Unit.GetStaminaBuffFactor() * 100f) - 100 : 0,
            change => Locale.Text("아군, 적군 체력 {0}% 증가", change.ToNumberFormat())),
        new("guild", () => -DataManager.Instance.userData.userGuildData.GetAllyStatPenalty(), _ => WorldMapMaterialDungeon.AllyPenaltyText),
        new("team", () => -Unit.GetAliveCountPenaltyPercentage(),
            change => Locale.Text("생존 아군 수 감소로 인한 아군의 공격력, 방어력 {0}% 감소", (-change).ToNumberFormat())),
        new("skull", Unit.GetEnemyHeroStatBuffPercentage, change => $"{Locale.Text("적 영웅 모든 스텟")} {WithSign(change)}"),
    ];

    readonly Label[] labels = new Label[badgeDesigns.Length];
    readonly KitButton[] badges = new KitButton[badgeDesigns.Length];
    Grid badgeGrid = null!, potionGrid = null!;    // assigned by Build

    static SceneObject Build()
    {
        const float top = 72f, badgesX = 8f, potionsX = 656f;
        var root = new SceneObject(nameof(BattleHints), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        BattleHints hints = root.AddComponent<BattleHints>();
        hints.badgeGrid = Kit.Container(root, "badges", new Rect(badgesX, top, 0f, 0f)).AddComponent<Grid>();
        hints.badgeGrid.CellPitch = new Vector2(0f, Pitch);
        hints.potionGrid = Kit.Container(root, "potions", new Rect(potionsX, top, 0f, 0f)).AddComponent<Grid>();
        hints.potionGrid.CellPitch = new Vector2(0f, Pitch);
        for (int i = 0; i < badgeDesigns.Length; i++)
            hints.BuildBadge(i);
        return root;
    }

    void BuildBadge(int index)
    {
        const float labelTop = Size - 19f, labelHeight = 17f;
        var labelBox = new Rect(0f, labelTop, Size, labelHeight);
        BadgeDesign design = badgeDesigns[index];
        KitButton badge = Kit.SquareButton(badgeGrid.Object, new Rect(0f, 0f, Size, Size), design.Icon, () => ShowExplanation(design));
        badge.Object.SetActive(false);
        badges[index] = badge;
        labels[index] = Kit.Label(badge.Face, labelBox, "", Theme.Small, TextAlign.Centre);
    }

    /// <summary>
    /// Shows or hides the column of badges. All badges are hidden at first. Each battle then calls <see cref="SetBadge"/> for the badges that it needs.
    /// </summary>
    public void ShowBadges(bool show)
    {
        HideBadgesOfLastBattle();
        badgeGrid.Object.SetActive(show);
        ShowBoostersOnlyWhereTheyWork();
    }

    /// <summary>Hides the column of boosters in battles without boosters, because the badges have the same position.</summary>
    static void ShowBoostersOnlyWhereTheyWork()
    {
        bool doBoostersWork = GameManager.Instance.Kind.Has(eBattleTrait.Boosters);
        BuffManager.Instance.IsHidden = !doBoostersWork;
    }

    void HideBadgesOfLastBattle()
    {
        foreach (KitButton badge in badges)
            badge.Object.SetActive(false);
    }

    /// <summary>Shows or hides the badge of an effect. The badge always stays hidden while the effect changes nothing.</summary>
    public void SetBadge(eBuffInfo effect, bool show)
    {
        int index = (int)effect;
        bool hasEffect = badgeDesigns[index].GetChange() != 0;
        badges[index].Object.SetActive(show && hasEffect);
        UpdateLabel(effect);
        badgeGrid.Reposition();
    }

    public void UpdateLabel(eBuffInfo effect)
    {
        int index = (int)effect;
        labels[index].Text = WithSign(badgeDesigns[index].GetChange());
    }

    public void RemovePotionIcons() => ShowPotions([]);

    /// <summary>Shows the icons of the active potions in place of the icons that were there before.</summary>
    public void ShowPotions(params IEnumerable<ItemInfo> potions)
    {
        Util.DestroyChildren(potionGrid.Object);
        foreach (ItemInfo potion in potions)
            PotionIcon.Build(potionGrid.Object, Size, potion);
        potionGrid.Reposition();
    }

    /// <summary>Formats a change in percent with its sign: "+20%" or "-20%".</summary>
    static string WithSign(int change) => (change < 0 ? "-" : "+") + Phrase.Percent(Math.Abs(change).ToNumberFormat());

    void ShowExplanation(BadgeDesign design)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, design.GetExplanation(design.GetChange()));
    }
}
