namespace Vellicor.Game;

/// <summary>
/// A list of the rewards that guilds get at the end of a battle season, from the best ranks to the worst. A menu above the list selects the kind of guild
/// battle.
/// </summary>
public sealed class GuildBattleRewardTable : Component
{
    const float RowHeight = 68f, RowPitch = 74f;

    static readonly eGuildBattleType[] battles = [eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];

    DropDown battleChoice = null!;    // assigned by Build
    ListPanel list = null!;

    static GuildBattleRewardInfo Rewards => DataManager.Instance.commonData.guildBattleRewardInfo;

    public static GuildBattleRewardTable Build(SceneObject parent, Rect box)
    {
        const float choiceHeight = 60f;

        var root = new SceneObject("rewards", parent);
        GuildBattleRewardTable table = root.AddComponent<GuildBattleRewardTable>();
        Rect listBox = box with { Y = box.Y + choiceHeight, Height = box.Height - choiceHeight };
        table.list = Kit.List(root, listBox, new(box.Width, RowPitch));
        table.battleChoice = Kit.DropDown(root, box with { Width = box.Width / 2f });
        table.battleChoice.Changed = _ => table.ShowRewards();
        return table;
    }

    public void Show()
    {
        battleChoice.Fill(battles.Select(Util.GetGuildBattleName), chosen: 0);
        if (Rewards.IsLoaded)
            ShowRewards();
        else
            Load();
    }

    void Load()
    {
        list.Clear();
        list.IsLoading = true;
        Rewards.Load(onFinished: ShowRewards);
    }

    /// <summary>Fills the list with the rewards of the chosen battle. If they couldn't be loaded, offers another try.</summary>
    void ShowRewards()
    {
        list.Clear();
        list.IsLoading = false;
        if (!Rewards.IsLoaded)
        {
            list.ShowFailure(Load);
            return;
        }

        eGuildBattleType battle = battles[battleChoice.ChosenIndex];
        GuildBattleRewardAsset?[] rewards = Rewards.GetRewards(battle)?.rewardItem ?? [];
        foreach (GuildBattleRewardAsset? reward in rewards)
            if (reward is not null)
                AddTier(reward);
        list.Reposition();
    }

    /// <summary>Adds a row for a range of ranks: guild points, and below them an item or an amount of a currency.</summary>
    void AddTier(GuildBattleRewardAsset reward)
    {
        const float tierWidth = 120f;
        const int onlyAsset = 0;
        const eItemID onlyItem = eItemID.BlessingJewel;

        ListRow row = Kit.Row(list.Content, list.RowWidth, RowHeight);
        Label tierLabel = row.AddColumn(tierWidth, Util.GetRanksOfGuildBattleTier(reward.tier), TextAlign.Centre);
        tierLabel.Style = Theme.RowTitle with { Size = 20f };

        eAssetType asset = reward.asset[onlyAsset];
        long amount = reward.amount[onlyAsset];

        // The server sends no item ID, because the blessing jewel is the only item among these rewards.
        ItemInfo? itemReward = asset == eAssetType.Item ? ItemData.Instance.GetItem(onlyItem, eItemQuality.A) : null;
        row.AddIcon(itemReward?.GetAtlas() ?? Util.GetAssetAtlas(asset), itemReward?.GetSprite() ?? Util.GetAssetSprite(asset));

        string guildPoints = Locale.Text("{0} {1}점", Locale.Text("길드 포인트"), reward.guildPointAmount.ToNumberFormat());
        row.AddLine(guildPoints).Style = Theme.Value;
        string assetName = itemReward?.GetItemName(needShort: false) ?? Util.GetAssetName(asset);
        row.AddLine(Phrase.Amount(assetName, amount, asset)).Style = Theme.Value;
    }
}
