namespace Vellicor.Game;

/// <summary>The window with the rewards that players get for their rank at the end of a season. The player chooses the kind of match.</summary>
public sealed class PvPReward : Component, iShow
{
    const float ListHeight = 620f;
    const float DropDownHeight = 52f;
    const float RowHeight = 76f;
    const float RowPitch = 84f;

    /// <summary>The text of the rows. It is so small that the ranks and both rewards fit into one line in every language.</summary>
    static readonly TextStyle rowText = Theme.Value with { Size = 18f };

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
        string[][] amounts = [.. rewards.Select(GetAmounts)];
        int columnCount = amounts.Select(amountsOfRow => amountsOfRow.Length).DefaultIfEmpty().Max();
        float[] columnWidths = [.. Enumerable.Range(0, columnCount).Select(GetColumnWidth)];
        for (int i = 0; i < rewards.Length; i++)
            AddRow(rewards[i], amounts[i], columnWidths);
        list.Reposition();

        float GetColumnWidth(int column) =>
            amounts.Where(amountsOfRow => amountsOfRow.Length > column).Max(amountsOfRow => MathF.Ceiling(Kit.MeasureText(amountsOfRow[column], rowText.Size)));
    }

    /// <summary>Adds a row with some ranks on the left and their rewards in columns on the right.</summary>
    void AddRow(PvPRewardAsset reward, string[] amounts, float[] columnWidths)
    {
        const float gapBeforeNextReward = 12f;
        ListRow row = Kit.Row(list.Content, list.RowWidth, RowHeight);
        row.AddTitle(Util.GetRanksOfPvPTier(reward.tier)).Style = rowText with { Color = Theme.Caption };
        for (int i = 0; i < amounts.Length; i++)
        {
            bool isLastReward = i == amounts.Length - 1;
            AddIcon(row, reward.asset[i]);
            row.AddColumn(columnWidths[i] + (isLastReward ? 0f : gapBeforeNextReward), amounts[i], TextAlign.Left).Style = rowText;
        }
    }

    static void AddIcon(ListRow row, eAssetType asset)
    {
        const float heightRatio = 0.46f;
        row.AddIcon(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), heightRatio);
    }

    /// <summary>The text of each reward, such as "100 Jewels".</summary>
    static string[] GetAmounts(PvPRewardAsset reward) => [.. reward.asset.Zip(reward.amount, (asset, amount) => Phrase.Amount(asset, amount))];
}
