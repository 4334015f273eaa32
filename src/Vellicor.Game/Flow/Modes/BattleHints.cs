namespace Vellicor.Game;

/// <summary>
/// The badges beside a battle away from the ladder: on the left the effects that make a team stronger or weaker, on the right the active potions.
/// </summary>
public sealed class BattleHints : SingletonMono_Destroyable<BattleHints>, iMessageBox
{
    const float Size = 56f, Pitch = 64f;

    /// <summary>A badge for an effect.</summary>
    /// <param name="GetChange">Returns by how many percent the effect changes something.</param>
    /// <param name="GetExplanation">Returns the text that a touch shows. Its parameter is the change.</param>
    sealed record Row(string Icon, Func<int> GetChange, Func<int, string> GetExplanation);

    static readonly Row[] rows =
    [
        // in the order of eBuffInfo
        new("heart", () => Unit.HasStaminaBuff ? (int)Util.ToLong(Unit.GetStaminaBuffFactor() * 100f) - 100 : 0,
            change => Locale.Text("아군, 적군 체력 {0}% 증가", change.ToNumberFormat())),
        new("guild", () => -DataManager.Instance.userData.userGuildData.GetMyAllyPenalty(), _ => WorldMapMaterialDungeon.AllyPenaltyText),
        new("team", () => -Unit.GetAliveCountPenaltyPercentage(),
            change => Locale.Text("생존 아군수 감소로 인한 아군의 공격력, 방어력 {0}% 감소", (-change).ToNumberFormat())),
        new("skull", Unit.GetEnemyHeroStatBuffPercentage, change => $"{Locale.Text("적 영웅 모든 스텟")} {WithSign(change)}"),
    ];

    readonly Label[] labels = new Label[rows.Length];
    readonly KitButton[] badges = new KitButton[rows.Length];
    Grid badgeGrid = null!, potionGrid = null!;    // assigned by Build

    static SceneObject Build()
    {
        const float top = 72f, badgesX = 8f, potionsX = 656f;
        const float labelTop = Size - 19f, labelHeight = 17f, labelMargin = 2f;
        var root = new SceneObject(nameof(BattleHints), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        BattleHints hints = root.AddComponent<BattleHints>();
        hints.badgeGrid = Kit.Container(root, "badges", new Rect(badgesX, top, 0f, 0f)).AddComponent<Grid>();
        hints.potionGrid = Kit.Container(root, "potions", new Rect(potionsX, top, 0f, 0f)).AddComponent<Grid>();
        hints.badgeGrid.CellPitch = hints.potionGrid.CellPitch = new(0f, Pitch);
        for (int i = 0; i < rows.Length; i++)
        {
            Row row = rows[i];
            KitButton badge = Kit.SquareButton(hints.badgeGrid.Object, new Rect(0f, 0f, Size, Size), row.Icon, () => hints.ShowExplanation(row));
            badge.Object.SetActive(false);
            hints.badges[i] = badge;
            var labelBox = new Rect(labelMargin, labelTop, Size - 2f * labelMargin, labelHeight);
            hints.labels[i] = Kit.Label(badge.Content, labelBox, "", Theme.Small, TextAlign.Centre);
        }
        return root;
    }

    /// <summary>Shows or hides the column of badges, which is empty at first. Each battle then shows its own badges.</summary>
    public void SetShow(bool show)
    {
        foreach (KitButton badge in badges)
            badge.Object.SetActive(false);
        badgeGrid.Object.SetActive(show);
        // The boosters are hidden in battles that don't have them, because the badges are shown at the same position.
        BuffManager.Instance.IsHidden = !GameManager.Instance.Kind.Has(eBattleTrait.Boosters);
    }

    /// <summary>Shows or hides a badge. An effect that changes nothing has none.</summary>
    public void SetBadge(eBuffInfo info, bool show)
    {
        badges[(int)info].Object.SetActive(show && rows[(int)info].GetChange() != 0);
        UpdateLabel(info);
        badgeGrid.Reposition();
    }

    public void UpdateLabel(eBuffInfo info) => labels[(int)info].Text = WithSign(rows[(int)info].GetChange());

    /// <summary>Shows the active potions. Without any, the column is empty.</summary>
    public void ShowPotions(params IEnumerable<ItemInfo> potions)
    {
        Util.DestroyChild(potionGrid.Object);
        foreach (ItemInfo potion in potions)
            PotionBuffItem.Build(potionGrid.Object, Size, potion);
        potionGrid.Reposition();
    }

    /// <summary>A change with its sign: "+20%" or "-20%".</summary>
    static string WithSign(int change) => (change < 0 ? "-" : "+") + Phrase.Percent(Math.Abs(change).ToNumberFormat());

    void ShowExplanation(Row row)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, row.GetExplanation(row.GetChange()));
    }
}
