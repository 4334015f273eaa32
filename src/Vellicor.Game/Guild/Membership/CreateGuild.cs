namespace Vellicor.Game;

/// <summary>The window in which the player founds a guild and becomes its master.</summary>
public sealed class CreateGuild : Component, iShow, iProgress, iWindowListener, iWWWResult
{
    InputField guildNameInput = null!;    // assigned by Build
    GuildSettings settings = null!;
    PriceButton createButton = null!;

    /// <summary>
    /// Whether the answer to the request for a new guild was lost. The guild may have been founded all the same, so the server is asked for the player's
    /// current guild.
    /// </summary>
    bool isOutcomeUncertain;

    /// <summary>Whether the server is founding the guild. Until it has answered, the back key doesn't close the window.</summary>
    public bool IsBusy => createButton.KitButton.IsLocked;

    [Window(eWindowType.CreateGuild, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<CreateGuild>("길드 생성", (window, body) =>
    {
        window.guildNameInput = GuildSettings.AddInput(body, "길드명", GuildTextRules.DescribeNameRules());
        window.settings = new GuildSettings(body, emblemsHeight: 350f);
        window.createButton = body.PriceButton("길드 생성", eAssetType.Jewel, GetPrice(), window.OnClick_Create);
    }, WindowSize.Tall);

    /// <summary>The price of a guild in jewels.</summary>
    public static int GetPrice() => DataManager.IsKestrineVersion() ? 3000 : CommonDefinition.GUILD_CREATE_AMOUNT;

    /// <summary>
    /// Called when the window opens. No emblem is chosen then, and everybody can join the guild. The introduction from the last time is kept, and so is the
    /// name unless a guild was founded with it.
    /// </summary>
    public void Show()
    {
        settings.Show(settings.Welcome, emblem: 0, requiresApproval: false);
        createButton.KitButton.IsLocked = false;
        UpdatePrice();
        guildNameInput.Focus();
    }

    public void OnClick_Create()
    {
        SoundManager.PlayButtonClick();
        if (!GuildTextRules.RequireValidName(guildNameInput) || !settings.RequireValidInput())
            return;
        if (!Payment.RequireAffordable(this, eAssetType.Jewel, GetPrice()))
            return;

        createButton.KitButton.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CreateGuild, new RequestCreateGuildClass
        {
            userID = DataManager.GetUserID(),
            guildName = guildNameInput.Text,
            guildWelcome = settings.Welcome,
            guildMark = settings.Emblem,
            joinManual = settings.RequiresApproval,
            language = Language.Current.ID,
        }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.RequestGuildInfo)
            HandleOwnGuild(data as UserGuildInfo);
        else
            HandleAnswerToFounding(result, data);
    }

    void HandleAnswerToFounding(eServerResult result, object data)
    {
        if (data is Refused { Refusal: eRefusal.GuildName })
            ShowFailure("사용할 수 없는 길드명입니다.");
        else if (result == eServerResult.OK)
            RequestOwnGuild();
        else
            FindOutWhetherFounded();
    }

    /// <param name="guild">The guild to which the player belongs now, or null if the request for it has failed.</param>
    void HandleOwnGuild(UserGuildInfo? guild)
    {
        if (isOutcomeUncertain)
            FinishUncertainRequest(guild);
        else
            FinishSuccessfulFounding(guild);
    }

    /// <summary>Called when the shop is closed, where the player may have bought jewels.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdatePrice();

    /// <summary>
    /// Called when the server has founded the guild. Takes the price from the player. Also requests the new guild's data, unless a window is still waiting for
    /// the server: the window for founding a guild requests them itself.
    /// </summary>
    internal static bool ChargePrice(string? unusedRequest, object unusedAnswer)
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -GetPrice());

        bool mayWindowRequestGuildItself = WindowManager.Instance.HasBusyWindow;
        if (!mayWindowRequestGuildItself)
            DataManager.Instance.userData.userGuildData.RequestGuildInfo(needToForceUpdate: true);

        const bool hasChangedPlayer = true;
        return hasChangedPlayer;
    }

    /// <summary>Called when the answer to the request for a new guild was lost.</summary>
    void FindOutWhetherFounded()
    {
        isOutcomeUncertain = true;
        RequestOwnGuild();
    }

    void RequestOwnGuild()
    {
        var request = new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = true };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo, request.ToJson());
    }

    /// <summary>Tells the player that the guild is founded, and closes the window.</summary>
    /// <param name="loadedGuild">The new guild, or null if the request for it has failed. Then the game gets it with the next regular request.</param>
    void FinishSuccessfulFounding(UserGuildInfo? loadedGuild)
    {
        if (loadedGuild is not null)
            DataManager.Instance.userData.userGuildData.UpdateGuildInfo(loadedGuild);
        Toast.Show("길드 생성을 완료했습니다.");
        guildNameInput.Text = "";
        createButton.KitButton.IsLocked = false;
        DataManager.Instance.SaveNow();
        WindowManager.Instance.CloseWindow(eWindowType.CreateGuild, eWindowResult.Confirm);
    }

    /// <summary>
    /// Called after the answer to the request for a new guild was lost. Finds out from the player's current guild whether the server has founded the new one.
    /// </summary>
    /// <param name="guild">The player's guild, or null if the server doesn't answer.</param>
    void FinishUncertainRequest(UserGuildInfo? guild)
    {
        isOutcomeUncertain = false;

        // If the guild has another master, the player didn't found it, but was accepted by it in the meantime. That costs nothing.
        bool isPlayerMaster = guild?.guildMasterNo == DataManager.GetUserNo();
        if (isPlayerMaster)
        {
            FetchLostAnswerAndPay();
            FinishSuccessfulFounding(guild);
            return;
        }

        bool isOwnGuildUnknown = guild is null;
        if (isOwnGuildUnknown && WillRequestBeRepeated())
        {
            ShowFailure("서버가 아직 응답하지 않습니다.\r\n길드가 생성되면 그때 결제됩니다.");
            return;
        }

        StopRepeatingRequest();
        ShowFailure("에러가 발생했습니다.");
    }

    /// <summary>
    /// Repeats the request for the guild, whose answer was lost. The server doesn't found a second guild. When the answer arrives, the player pays.
    /// </summary>
    static void FetchLostAnswerAndPay() => WWWManager.Instance.SendOpenClaims();

    /// <summary>Whether the request for the guild hasn't been answered and will be sent again. Then the guild may still be founded.</summary>
    static bool WillRequestBeRepeated() => WWWManager.Instance.Claims.IsOpen(eServerAPIType.CreateGuild);

    /// <summary>Gives up the request for the guild: it isn't sent again, and a late answer costs the player nothing.</summary>
    static void StopRepeatingRequest() => WWWManager.Instance.Claims.Abandon(eServerAPIType.CreateGuild);

    void ShowFailure(string reason)
    {
        createButton.KitButton.IsLocked = false;
        Toast.Show(reason);
    }

    void UpdatePrice() => createButton.ShowPrice(eAssetType.Jewel, GetPrice());
}
