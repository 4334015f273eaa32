/*
 * Draws one list row for a research of the guild's master and, where the row has a button, asks
 * the server for the next level. Build fills the row and ends with UpdateLevel, which sets its
 * content from the research and the guild's points. OnClick_Button locks the tab through parent,
 * notes the level and sends the request. OnResult applies the answer to the shared guild data and
 * clears the lock.
 */
namespace Vellicor.Game;

/// <summary>A research of the guild's master, who opens and raises it here in the guild's home; elsewhere the row only shows it.</summary>
public sealed class GuildResearchMasterItem : Component, iWWWResult
{
    /// <summary>Prices are written out up to here.</summary>
    const long LongPrice = 1_000_000;

    ItemCell cell = null!;    // bound by Build
    Label line = null!;
    UserGuildMasterResearchInfo research = null!;
    GuildMenuResearch? parent;
    /// <summary>
    /// Set only when parent is not null, so a check of button also covers parent.
    /// </summary>
    PriceButton? button;
    int askedLevel;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <param name="parent">Null for a row that only shows.</param>
    public static GuildResearchMasterItem Build(SceneObject list, float width, UserGuildMasterResearchInfo research, GuildMenuResearch? parent)
    {
        ListRow row = Kit.Row(list, width);
        GuildResearchMasterItem item = row.Object.AddComponent<GuildResearchMasterItem>();
        item.research = research;
        item.parent = parent;
        item.cell = row.AddCell();
        row.AddTitle(research.title);
        item.line = row.AddLine();
        if (parent is not null)
        {
            item.button = row.AddPriceButton("레벨업", eAssetType.Max, 0, item.OnClick_Button);
            item.button.AbbreviateFrom = LongPrice;
        }
        // Comes last, because it reads the fields set above and replaces the button's starting
        // price of 0.
        item.UpdateLevel();
        return item;
    }

    public void UpdateLevel()
    {
        // Level 0 is shown as 1 in the cell, while the button's caption becomes 오픈.
        cell.Show(new CellContent(Util.GetAtlas(research.atlas), research.icon) { Count = Phrase.ShortLevel(Math.Max(1, research.GetLevel())) });
        line.Text = research.GetInfo(isOffered: button is not null);
        if (button is null)
            return;
        button.Button.Caption!.Text = Locale.Text(research.GetLevel() == 0 ? "오픈" : research.CanLevelUp() ? "레벨업" : "최대");
        if (research.CanLevelUp())
            button.SetPrice(Kit.Icons, "guild", research.GetAmountForLevelUp());
        else
            button.SetPrice("-");
        // A button that can't be paid still takes touches here, so that OnClick_Button can tell
        // whether the player isn't the master or the points don't suffice.
        button.Button.Button.IsClickableWhenDisabled = research.CanOpen();
        button.IsPayable = Guild.IsImMaster() && research.CanOpen() && Guild.IsEnoughGuildPoint(research.GetAmountForLevelUp());
        button.Button.IsLocked = parent!.IsLocked;
    }

    public void OnClick_Button()
    {
        SoundManager.PlayButtonClick();
        if (!Guild.IsImMaster())
        {
            Toast.Show("길드 마스터만 적용이 가능합니다.");
            return;
        }
        int price = research.GetAmountForLevelUp();
        if (!Guild.IsEnoughGuildPoint(price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }
        parent!.IsLocked = true;
        // If the level is 3 here and already 4 when the answer comes, OnResult leaves it at 4
        // instead of raising it to 5.
        askedLevel = research.GetLevel();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchLevelUp, new RequestGuildResearchLevelUpClass
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            researchType = eResearchType.Master,
            researchIndex = (int)research.researchType,
            needGuildPointAmount = price,
        }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is not GuildResearchLevelUpResultClass { result: not eResultLevelUpResult.Error } answer || result != eServerResult.OK)
            Toast.Show(eToastMessage.OccurError);
        else
        {
            // Set before the result is checked, so a refusal for lack of points also brings in the
            // server's balance.
            Guild.SetGuildPoint(answer.remainGuildPoint);
            if (answer.result != eResultLevelUpResult.Ok)
                Toast.Show(eToastMessage.NotEnoughAsset);
            else if (research.GetLevel() == askedLevel)    // else the guild's news have overtaken this answer
                research.IncreaseLevel();
        }
        // Reached on success, refusal and error alike; otherwise the tab would stay locked.
        parent!.IsLocked = false;
    }
}
