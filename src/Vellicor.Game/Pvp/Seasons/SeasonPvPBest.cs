/*
 * Shows the leader of the season in a clickable row that opens the leader's profile. Build leaves
 * the row hidden; Show and OnResult each decide anew through CanDisplay whether it appears. That
 * needs a user number above 0, and either the option value 0 or a respect that can still be paid.
 */
namespace Vellicor.Game;

/// <summary>Who leads the season, above the matches. Newcomers don't see it: they still have missions to do.</summary>
public sealed class SeasonPvPBest : Component, iWWWResult, iMessageBox
{
    const float IconSize = 76f;

    Sprite portrait = null!;    // bound by Build
    Label nickname = null!;
    SeasonBestUserClass? bestUser;

    internal static SeasonPvPBest Build(SceneObject list)
    {
        // The portrait ends at 14 + 76 = 90, so the texts begin 14 further right.
        const float textLeft = 104f;
        float width = PvPUI.Page.Width;
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, PvPItem.Height), "row chosen", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        SeasonPvPBest best = row.Object.AddComponent<SeasonPvPBest>();
        row.Clicked = best.OnClick_UserInfo;
        best.portrait = Kit.HeroPortrait(row.Content, new Rect(14f, (PvPItem.Height - IconSize) / 2f, IconSize, IconSize), "");
        Kit.TranslatedLabel(row.Content, new Rect(textLeft, 18f, width - textLeft - 12f, 28f), "시즌 PvP 1위", Theme.Hint);
        best.nickname = Kit.Label(row.Content, new Rect(textLeft, 46f, width - textLeft - 12f, 36f), "", Theme.RowTitle with { Size = 26f });
        // The name comes from the server, so markup characters in it must appear as plain text.
        best.nickname.HasMarkup = false;
        row.Object.SetActive(false);
        return best;
    }

    public int GetBestUserNo() => bestUser?.userNo ?? 0;

    public void Show()
    {
        // Uses the last answer, so a leader already known appears without waiting for the new one.
        Object.SetActive(CanDisplay());
        if (MissionManager.Instance.CompletedAllMission())
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSeasonBestUser);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // A failed request keeps the previous leader and the row's visibility.
        if (result != eServerResult.OK || data is not SeasonBestUserClass answer)
            return;
        bestUser = answer;
        nickname.Text = answer.nickname ?? "";
        portrait.SpriteName = Util.GetPortrait(answer.portrait);
        Object.SetActive(CanDisplay());
        // Must follow SetActive, because the list has to be laid out with the row's new
        // visibility.
        Object.GetComponentInParents<ListPanel>()?.Reposition();
    }

    /// <summary>Some want to see the leader only while they can pay respect.</summary>
    bool CanDisplay() => GetBestUserNo() > 0
        && (GameOption.GetOptionValue(eOptionType.SeasonBestUserDisplay) == 0 || DataManager.Instance.userData.userSaveData.CanRespect());

    void OnClick_UserInfo()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ShowUserInfo, GetBestUserNo());
    }
}
