using static Vellicor.Game.eBuffInfo;

namespace Vellicor.Game;

/// <summary>
/// Beside a battle that isn't the ladder's: on the left what makes the teams stronger or weaker, on the right the potions that were
/// taken along.
/// </summary>
public sealed class BattleHints : SingletonMono_Destroyable<BattleHints>, iMessageBox
{
    const float Size = 56f, Pitch = 64f;

    /// <summary>How a badge looks, how its number is worked out and written, and what a touch on it tells.</summary>
    sealed record Row(eBuffInfo Info, string Icon, Func<int> Value, string Sign, string Explanation);

    static readonly Row[] rows =
    [
        new(PvPStamina,               "heart", () => Unit.HasStaminaBuff ? (int)Util.ToLong(Unit.GetStaminaBuffFactor() * 100f) - 100 : 0, "+", "아군, 적군 체력 {0}% 증가"),
        new(GuildResearchRankPenalty, "guild", () => DataManager.Instance.userData.userGuildData.GetMyAllyPenalty(), "-",     ""),
        new(AliveAllyCountPenalty,    "team",  Unit.GetAliveCountPenaltyPercentage, "-",     "생존 아군수 감소로 인한 아군의 공격력, 방어력 {0}% 감소"),
        new(EnemyHeroStatBuff,        "skull", Unit.GetEnemyHeroStatBuffPercentage, "",      ""),
    ];

    readonly Label[] labels = new Label[rows.Length];
    readonly KitButton[] badges = new KitButton[rows.Length];
    Grid badgeGrid = null!, potionGrid = null!;    // bound by Build

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(BattleHints), CanvasLayer.Get(eCanvasLayer.Main)) { Order = -1 };
        BattleHints hints = root.Add<BattleHints>();
        hints.badgeGrid = Kit.Place(root, "badges", new Rect(8f, 72f, 0f, 0f)).Add<Grid>();
        hints.potionGrid = Kit.Place(root, "potions", new Rect(656f, 72f, 0f, 0f)).Add<Grid>();
        hints.badgeGrid.Pitch = hints.potionGrid.Pitch = new(0f, Pitch);
        for (int i = 0; i < rows.Length; i++)
        {
            Row row = rows[i];
            KitButton badge = hints.badges[i] = Kit.SquareButton(hints.badgeGrid.Object, new Rect(0f, 0f, Size, Size), row.Icon, () => hints.Explain(row));
            hints.labels[i] = Kit.Raw(badge.Face, new Rect(2f, Size - 19f, Size - 4f, 17f), "", Look.Small, TextAlign.Centre);
            badge.Object.SetActive(false);
        }
        return root;
    }

    /// <summary>Where badges are shown, the boosters make room for them. At first no badge is there: each battle sets its own.</summary>
    public void SetShow(bool show)
    {
        foreach (KitButton badge in badges)
            badge.Object.SetActive(false);
        badgeGrid.Object.SetActive(show);
        BuffManager.Instance.IsHidden = !GameManager.Instance.Kind.Has(eBattleTrait.Boosters);
    }

    /// <summary>What changes nothing has no badge.</summary>
    public void Set(eBuffInfo info, bool show)
    {
        badges[(int)info].Object.SetActive(show && rows[(int)info].Value() != 0);
        UpdateLabel(info);
        badgeGrid.Reposition();
    }

    public void UpdateLabel(eBuffInfo info)
    {
        int value = rows[(int)info].Value();
        string sign = rows[(int)info].Sign is { Length: > 0 } known ? known : value < 0 ? "-" : "+";
        labels[(int)info].Text = sign + Phrase.Percent(Math.Abs(value).ToNumberFormat());
    }

    /// <summary>The chosen potions, one below the other; none clears the column.</summary>
    public void ShowPotions(params IEnumerable<ItemInfo> potions)
    {
        Util.DestroyChild(potionGrid.Object);
        foreach (ItemInfo potion in potions)
            PotionBuffItem.Build(potionGrid.Object, Size, potion);
        potionGrid.Reposition();
    }

    void Explain(Row row)
    {
        SoundManager.PlayButtonClick();
        string text = row.Info switch
        {
            EnemyHeroStatBuff => $"{Locale.Text("적 영웅 모든 스텟")} {labels[(int)row.Info].Text}",
            GuildResearchRankPenalty => WorldMapMaterialDungeon.AllyPenalty,
            _ => Locale.Text(row.Explanation, row.Value().ToNumberFormat()),
        };
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, text);
    }
}
