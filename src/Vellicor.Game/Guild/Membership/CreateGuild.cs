namespace Vellicor.Game;

/// <summary>Founds a guild, whose master the player becomes.</summary>
public sealed class CreateGuild : Component, iShow, iProgress, iMessageBox, iWWWResult
{
    /// <summary>Prices are written out up to here.</summary>
    const long LongPrice = 10_000;

    InputField guildNameInput = null!;    // bound by Build
    GuildSettings settings = null!;
    PriceButton button = null!;

    /// <summary>There was no clear answer: the guild may exist all the same.</summary>
    bool isInDoubt;

    /// <summary>The server is making the guild.</summary>
    public bool IsBusy => button.Button.IsLocked;

    [Window(eMessageBoxType.CreateGuild, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<CreateGuild>("길드 생성", (window, body) =>
    {
        window.guildNameInput = GuildSettings.AddInput(body, "길드명");
        window.settings = new GuildSettings(body, marksHeight: 350f);
        body.PriceButton("길드 생성", eAssetType.Jewel, GetGuildCreateAmount(), window.OnClick_Create, made =>
        {
            made.AbbreviateFrom = LongPrice;
            window.button = made;
        });
    }, WindowSize.Tall);

    public static int GetGuildCreateAmount() => DataManager.IsKestrineVersion() ? 3000 : CommonDefinition.GUILD_CREATE_AMOUNT;

    /// <summary>What has been typed is still there when the player comes back.</summary>
    public void Show()
    {
        settings.Show(settings.Welcome, mark: 0, manualJoin: false);
        button.Button.IsLocked = false;
        Offer();
        guildNameInput.Focus();
    }

    public void OnClick_Create()
    {
        SoundManager.PlayButtonClick();
        if (!GuildTextRules.TryAcceptName(guildNameInput) || !settings.TryAccept() || !Payment.CheckAffordable(this, eAssetType.Jewel, GetGuildCreateAmount()))
            return;
        button.Button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CreateGuild, new RequestCreateGuildClass
        {
            userID = DataManager.GetUserID(),
            guildName = guildNameInput.Text,
            guildWelcome = settings.Welcome,
            guildMark = settings.Mark,
            joinManual = settings.RequiresApproval,
            language = Locale.Instance.GetCurrentSupportLanguage(),
        }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (isInDoubt)
            EndDoubt(data as UserGuildInfo);
        else if (apiType == eServerAPIType.RequestGuildInfo)
            Enter(data as UserGuildInfo);
        else if (result == eServerResult.OK)
            AskForGuild();
        else if (data is Refused { Refusal: eRefusal.GuildName })
            Fail("사용할 수 없는 길드명입니다.");
        else
        {
            isInDoubt = true;
            AskForGuild();
        }
    }

    /// <summary>Back from the shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Offer();

    /// <summary>The guild exists. When no window waits for it any more, its news tell the player.</summary>
    internal static bool ChargePrice(string? claim, object answer)
    {
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -GetGuildCreateAmount());
        if (!MessageBoxManager.Instance.HasRunning)
            DataManager.Instance.userData.userGuildData.RequestGuildInfo(needToForceUpdate: true);
        return true;
    }

    void AskForGuild() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo,
        new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = true }.ToJson());

    void Enter(UserGuildInfo? guild)
    {
        if (guild is not null)
            DataManager.Instance.userData.userGuildData.UpdateGuildInfo(guild);
        Toast.Show("길드 생성을 완료했습니다.");
        (guildNameInput.Text, button.Button.IsLocked) = ("", false);
        DataManager.Instance.SaveNow();
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxType.CreateGuild, eMessageBoxResult.Confirm);
    }

    /// <summary>Another guild may have let the player in meanwhile. That one costs nothing.</summary>
    /// <param name="guild">Null when the server doesn't answer this either. Then it is asked for the guild until it does.</param>
    void EndDoubt(UserGuildInfo? guild)
    {
        isInDoubt = false;
        if (guild?.guildMasterNo == DataManager.GetUserNo())
        {
            WWWManager.Instance.SendOpenClaims();    // the lost answer takes the price
            Enter(guild);
        }
        else if (guild is null && WWWManager.Instance.Claims.IsOpen(eServerAPIType.CreateGuild))
            Fail("서버가 아직 응답하지 않습니다.\r\n길드가 생성되면 그때 결제됩니다.");
        else
        {
            WWWManager.Instance.Claims.Abandon(eServerAPIType.CreateGuild);
            Fail("에러가 발생했습니다.");
        }
    }

    void Fail(string reason)
    {
        button.Button.IsLocked = false;
        Toast.Show(reason);
    }

    void Offer() => button.ShowPrice(eAssetType.Jewel, GetGuildCreateAmount());
}
