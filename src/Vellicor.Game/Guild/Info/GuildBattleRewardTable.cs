namespace Vellicor.Game;

/// <summary>What the seasons of a guild battle pay to each place, with a choice of the battle.</summary>
public sealed class GuildBattleRewardTable : Component
{
    const float RowHeight = 68f, RowPitch = 74f;

    static readonly eGuildBattleType[] battles = [eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];

    DropDown choice = null!;    // bound by Build
    ListPanel list = null!;

    static GuildBattleRewardInfo Rewards => DataManager.Instance.commonData.guildBattleRewardInfo;

    public static GuildBattleRewardTable Build(SceneObject parent, Rect box)
    {
        const float choiceHeight = 60f;
        SceneObject root = new("rewards", parent);
        GuildBattleRewardTable table = root.AddComponent<GuildBattleRewardTable>();
        table.list = Kit.List(root, box with { Y = box.Y + choiceHeight, Height = box.Height - choiceHeight }, new(box.Width, RowPitch));
        table.choice = Kit.DropDown(root, box with { Width = box.Width / 2f });
        table.choice.Changed = _ => table.AddItem();
        return table;
    }

    public void Show()
    {
        choice.Fill(battles.Select(Util.GetGuildBattleName), chosen: 0);
        if (Rewards.IsLoaded)
            AddItem();
        else
            Load();
    }

    void Load()
    {
        list.Clear();
        list.IsLoading = true;
        Rewards.Load(finished: AddItem);
    }

    void AddItem()
    {
        list.Clear();
        list.IsLoading = false;
        if (!Rewards.IsLoaded)
        {
            list.ShowFailure(Load);
            return;
        }
        foreach (GuildBattleRewardAsset reward in (Rewards.GetRankingList(battles[choice.Chosen])?.rewardItem ?? []).OfType<GuildBattleRewardAsset>())
            AddTier(reward);
        list.Reposition();
    }

    void AddTier(GuildBattleRewardAsset reward)
    {
        const float tierWidth = 108f;
        ListRow row = Kit.Row(list.Content, list.RowWidth, RowHeight);
        Label tier = row.AddColumn(tierWidth, Util.GetGuildBattleRewardTier(reward.tier), TextAlign.Centre);
        tier.Style = Theme.RowTitle with { Size = 20f };

        // The only item among the rewards is the blessing jewel.
        ItemInfo? jewel = reward.asset[0] == eAssetType.Item ? ItemData.Instance.GetItem(eItemID.BlessingJewel, eItemQuality.A) : null;
        row.AddIcon(jewel?.GetAtlas() ?? Util.GetAssetAtlas(reward.asset[0]), jewel?.GetSprite() ?? Util.GetAssetSprite(reward.asset[0]));
        row.AddLine(Locale.Text("{0} {1}점", Locale.Text("길드 포인트"), reward.guildPointAmount.ToNumberFormat())).Style = Theme.Value;
        string name = jewel?.GetItemName(false) ?? Util.GetAssetString(reward.asset[0]);
        row.AddLine(Phrase.Amount(name, reward.amount[0], reward.asset[0])).Style = Theme.Value;
    }
}
