namespace Vellicor.Game;

/// <summary>
/// A row with a research of the guild's master. In the guild's home it has a button with which the master raises the research. In the description of
/// other guilds it only shows the level and the bonus.
/// </summary>
public sealed class MasterResearchRow : Component, iWWWResult
{
    /// <summary>The price button gets this value in place of a currency, because guild points belong to the guild and not to the player.</summary>
    const eAssetType NoAsset = eAssetType.Max;

    /// <summary>Prices below this one are written in full, as in "12,400". Others are abbreviated.</summary>
    const long LongPrice = 1_000_000;

    ItemCell cell = null!;    // assigned by Build
    Label bonusLabel = null!;
    MasterResearchInfo research = null!;

    /// <summary>The tab that contains the row; null for a row without a button.</summary>
    GuildMenuResearch? tab;
    PriceButton? levelUpButton;

    /// <summary>The level that the research had when the player wanted to raise it.</summary>
    int levelBeforeRequest;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <param name="tab">The tab that contains the row; null for a row without a button.</param>
    public static MasterResearchRow Build(SceneObject list, float width, MasterResearchInfo research, GuildMenuResearch? tab)
    {
        ListRow row = Kit.Row(list, width);
        MasterResearchRow researchRow = row.Object.AddComponent<MasterResearchRow>();
        researchRow.research = research;
        researchRow.tab = tab;
        researchRow.cell = row.AddCell();
        row.AddTitle(research.title);
        researchRow.bonusLabel = row.AddLine("", TextFit.WrapAndShrink);
        researchRow.bonusLabel.Style = Theme.Hint with { LineHeight = 1.15f };
        if (tab is not null)
        {
            researchRow.levelUpButton = row.AddPriceButton("레벨업", NoAsset, price: 0, researchRow.TryRaiseLevel);
            researchRow.levelUpButton.AbbreviateFrom = LongPrice;
            researchRow.levelUpButton.KitButton.MarkWhile(() => !tab.IsLocked && research == Guild.ResearchToRaise);
        }
        researchRow.UpdateRow();
        return researchRow;
    }

    /// <summary>Shows the current level with its bonus, and the price of the next level.</summary>
    internal void UpdateRow()
    {
        cell.Show(new CellContent(Util.GetAtlas(research.atlas), research.icon) { Count = Phrase.ShortLevel(research.level) });

        // Only the rows in the guild's home offer the next level, and describe what it would bring.
        bool offersNextLevel = levelUpButton is not null;
        bonusLabel.Text = research.Describe(previewsNextLevel: offersNextLevel);
        if (levelUpButton is not null)
            UpdateButton(levelUpButton);
    }

    void UpdateButton(PriceButton button)
    {
        int price = research.GetLevelUpPrice();
        if (research.CanLevelUp())
            button.SetPrice(Kit.Icons, "guild", price);
        else
            button.SetPrice("-");

        bool isNextLevelUnlocked = research.IsNextLevelUnlocked();
        bool canPlayerPay = Guild.IsPlayerMaster() && Guild.HasEnoughGuildPoints(price);
        button.IsPayable = isNextLevelUnlocked && canPlayerPay;

        button.KitButton.Caption!.Text = Locale.Text(GetButtonCaption());
        button.KitButton.IsClickableWhenDisabled = isNextLevelUnlocked;    // a touch then says why the player can't pay
        button.KitButton.IsLocked = tab!.IsLocked;
    }

    string GetButtonCaption()
    {
        if (research.level == 0)
            return "오픈";
        return research.CanLevelUp() ? "레벨업" : "최대";
    }

    /// <summary>Requests the next level, or tells the player why this isn't possible.</summary>
    public void TryRaiseLevel()
    {
        SoundManager.PlayButtonClick();
        if (!GuildManage.RequireMaster())
            return;

        int price = research.GetLevelUpPrice();
        if (Guild.HasEnoughGuildPoints(price))
            RequestLevelUp(price);
        else
            Toast.Show(eToastMessage.NotEnoughAsset);
    }

    void RequestLevelUp(int price)
    {
        tab!.IsLocked = true;
        levelBeforeRequest = research.level;
        eMasterResearchType researchOfMaster = research.researchType;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchLevelUp, new RequestGuildResearchLevelUpClass
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            researchType = eResearchType.Master,
            researchIndex = (int)researchOfMaster,
            needGuildPointAmount = price,
        }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        var answer = data as GuildResearchLevelUpResultClass;
        if (result != eServerResult.OK || answer is null || answer.result == eResultLevelUpResult.Error)
            Toast.Show(eToastMessage.OccurError);
        else
            HandleAnswer(answer);
        tab!.IsLocked = false;
    }

    void HandleAnswer(GuildResearchLevelUpResultClass answer)
    {
        Guild.SetGuildPoint(answer.remainGuildPoint);
        if (answer.result != eResultLevelUpResult.Ok)
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }

        // Newer guild data may have arrived before this answer. Then they already contain the new level.
        bool isNewLevelAlreadyKnown = research.level != levelBeforeRequest;
        if (!isNewLevelAlreadyKnown)
            research.level++;
    }
}
