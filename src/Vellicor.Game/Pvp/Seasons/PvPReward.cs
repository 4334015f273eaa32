namespace Vellicor.Game;

/// <summary>What each place is worth at the end of a season, for one kind of match at a time.</summary>
public sealed class PvPReward : Component, iShow
{
    const float ListHeight = 620f, ChoiceHeight = 52f, RowHeight = 76f, RowPitch = 84f;

    /// <summary>Normal matches pay at once.</summary>
    static readonly ePvPType[] kinds =
        [ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];

    DropDown selectPvPType = null!;    // bound by Build
    ListPanel list = null!;

    static PvPRewardInfo Rewards => DataManager.Instance.commonData.pvpRewardInfo;

    [Window(eMessageBoxType.PvPReward)]
    public static SceneObject Build() => Kit.Window<PvPReward>("PvP 보상", (window, body) =>
    {
        window.selectPvPType = Kit.DropDown(body.Object, body.TakeHeight(ChoiceHeight));
        window.selectPvPType.Changed = _ => window.ShowPvPRewardData();
        window.list = body.List(ListHeight, RowPitch);
        body.TranslatedLabel("시즌 종료 후 보상은 우편함으로 자동 발송됩니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        selectPvPType.Fill(kinds.Select(Util.GetPvPName), chosen: 0);
        if (Rewards.IsKnown)
            ShowPvPRewardData();
        else
            Load();
    }

    void Load()
    {
        list.Clear();
        list.IsLoading = true;
        Rewards.Load(answered: ShowPvPRewardData);
    }

    void ShowPvPRewardData()
    {
        list.Clear();
        list.IsLoading = false;
        if (!Rewards.IsKnown)
        {
            list.ShowFailure(Load);
            return;
        }
        foreach (PvPRewardAsset reward in Rewards.GetRankingList(kinds[selectPvPType.Chosen]))
            AddItem(reward);
        list.Reposition();
    }

    void AddItem(PvPRewardAsset reward)
    {
        const float amountWidth = 148f;
        ListRow row = Kit.Row(list.Content, list.RowWidth, RowHeight);
        row.AddTitle(Util.GetPvPRewardTier(reward.tier));
        foreach (var (asset, amount) in reward.asset.Zip(reward.amount))
        {
            row.AddIcon(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
            row.AddColumn(amountWidth, Phrase.Amount(asset, amount), TextAlign.Left);
        }
    }
}
