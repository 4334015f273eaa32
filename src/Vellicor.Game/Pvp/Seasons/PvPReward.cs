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
        const float iconSize = 36f, gap = 6f, left = 12f, tierWidth = 136f;
        float width = list.RowWidth, column = (width - left - tierWidth) / reward.asset.Length;
        SceneObject row = Kit.Panel(list.Content, "tier", new Rect(0f, 0f, width, RowHeight)).Object;
        Kit.NineSlice(row, new Rect(0f, 0f, width, RowHeight), "row");
        Kit.Label(row, new Rect(left, 0f, tierWidth, RowHeight - 2f), Util.GetPvPRewardTier(reward.tier), Theme.RowTitle with { Size = 20f });
        for (int i = 0; i < reward.asset.Length; i++)
        {
            eAssetType asset = reward.asset[i];
            float x = left + tierWidth + i * column;
            Kit.Icon(row, new Rect(x, (RowHeight - iconSize) / 2f, iconSize, iconSize), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
            Kit.Label(row, new Rect(x + iconSize + gap, 0f, column - iconSize - 2f * gap, RowHeight - 2f),
                Phrase.Amount(asset, reward.amount[i]), Theme.Value, fit: TextFit.Wrap);
        }
    }
}
