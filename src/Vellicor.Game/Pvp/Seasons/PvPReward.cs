namespace Vellicor.Game;

/// <summary>The window with the rewards that players get for their rank at the end of a season. The player chooses the kind of match.</summary>
public sealed class PvPReward : Component, iShow
{
    const float ListHeight = 620f;
    const float DropDownHeight = 52f;
    const float RowHeight = 76f;
    const float RowPitch = 84f;

    /// <summary>The text of the rows. It is so small that the ranks and both rewards fit into one line in every language.</summary>
    static readonly TextStyle rowText = Theme.Value with { Size = 19f };

    /// <summary>The kinds of matches with a season. Normal matches are missing: they have no seasons, and their reward is paid at once.</summary>
    static readonly ePvPType[] pvpTypes =
        [ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];

    DropDown pvpTypeDropDown = null!;    // assigned by Build
    ListPanel list = null!;

    static PvPRewardInfo Rewards => DataManager.Instance.commonData.pvpRewardInfo;

    [Window(eWindowType.PvPReward)]
    public static SceneObject Build() => Kit.Window<PvPReward>("PvP 보상", (window, body) =>
    {
        window.pvpTypeDropDown = Kit.DropDown(body.Object, body.ReserveBox(DropDownHeight));
        window.pvpTypeDropDown.Changed = _ => window.ShowRewards();
        window.list = body.List(ListHeight, RowPitch);
        body.TranslatedLabel("시즌 종료 후 보상은 우편함으로 자동 발송됩니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        pvpTypeDropDown.Fill(pvpTypes.Select(Util.GetPvPName), chosen: 0);
        if (Rewards.IsKnown)
            ShowRewards();
        else
            RequestRewards();
    }

    void RequestRewards()
    {
        list.Clear();
        list.IsLoading = true;
        Rewards.Load(onAnswered: ShowRewards);
    }

    void ShowRewards()
    {
        list.Clear();
        list.IsLoading = false;
        if (!Rewards.IsKnown)
        {
            list.ShowFailure(RequestRewards);
            return;
        }
        PvPRewardAsset[] rewards = [.. Rewards.GetRewards(pvpTypes[pvpTypeDropDown.ChosenIndex])];
        float ranksWidth = GetColumnWidth(rewards.Select(GetRanks));
        IEnumerable<string> amountsExceptLastOfRow = rewards.SelectMany(reward => GetAmounts(reward).SkipLast(1));
        float amountWidth = GetColumnWidth(amountsExceptLastOfRow);
        foreach (PvPRewardAsset reward in rewards)
            AddRow(reward, ranksWidth, amountWidth);
        list.Reposition();
    }

    /// <summary>Adds a row with some ranks and their rewards. The last reward takes up the rest of the row's width.</summary>
    void AddRow(PvPRewardAsset reward, float ranksWidth, float amountWidth)
    {
        ListRow row = Kit.Row(list.Content, list.RowWidth, RowHeight);
        row.AddColumn(ranksWidth, GetRanks(reward), TextAlign.Left).Style = rowText with { Color = Theme.Caption };
        string[] amounts = GetAmounts(reward);
        for (int i = 0; i < amounts.Length; i++)
        {
            AddIcon(row, reward.asset[i]);
            bool isLastReward = i == amounts.Length - 1;
            Label amountLabel = isLastReward ? row.AddTitle(amounts[i]) : row.AddColumn(amountWidth, amounts[i], TextAlign.Left);
            amountLabel.Style = rowText;
        }
    }

    static void AddIcon(ListRow row, eAssetType asset)
    {
        const float heightRatio = 0.46f;
        row.AddIcon(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), heightRatio);
    }

    static string GetRanks(PvPRewardAsset reward) => Util.GetRanksOfPvPTier(reward.tier);

    /// <summary>The text of each reward, such as "100 Jewels".</summary>
    static string[] GetAmounts(PvPRewardAsset reward) => [.. reward.asset.Zip(reward.amount, (asset, amount) => Phrase.Amount(asset, amount))];

    /// <summary>The width of the longest text.</summary>
    static float GetColumnWidth(IEnumerable<string> texts) =>
        texts.Select(text => MathF.Ceiling(Kit.MeasureText(text, rowText.Size))).DefaultIfEmpty().Max();
}
