namespace Vellicor.Game;

/// <summary>The window with the rewards that players get for their rank at the end of a season. The player chooses the kind of match.</summary>
public sealed class PvPReward : Component, iShow
{
    const float ListHeight = 620f;
    const float DropDownHeight = 52f;
    const float RowHeight = 76f;
    const float RowPitch = 84f;

    /// <summary>The kinds of matches with a season. Normal matches are missing: they have no seasons, and their reward is paid at once.</summary>
    static readonly ePvPType[] pvpTypes =
        [ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];

    DropDown selectPvPType = null!;    // assigned by Build
    ListPanel list = null!;

    static PvPRewardInfo Rewards => DataManager.Instance.commonData.pvpRewardInfo;

    [Window(eWindowType.PvPReward)]
    public static SceneObject Build() => Kit.Window<PvPReward>("PvP 보상", (window, body) =>
    {
        window.selectPvPType = Kit.DropDown(body.Object, body.ReserveBox(DropDownHeight));
        window.selectPvPType.Changed = _ => window.ShowPvPRewardData();
        window.list = body.List(ListHeight, RowPitch);
        body.TranslatedLabel("시즌 종료 후 보상은 우편함으로 자동 발송됩니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        selectPvPType.Fill(pvpTypes.Select(Util.GetPvPName), chosen: 0);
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
        foreach (PvPRewardAsset reward in Rewards.GetRankingList(pvpTypes[selectPvPType.Chosen]))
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
