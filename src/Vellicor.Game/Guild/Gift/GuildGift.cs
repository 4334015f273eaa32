using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>
/// The window in which the player buys jewels for several members of the guild. On the first page the player chooses a package, on the second page the
/// members who share it.
/// </summary>
public sealed class GuildGift : Component, iShow, iGoBack, iWindowListener
{
    const int PackagesPage = 0, MembersPage = 1, PageCount = 2;
    const float ListHeight = 560f, InstructionHeight = 32f;

    static readonly eStoreItemID[] packageIDs = [CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6];

    /// <summary>The button of each package, which is only bright while the player can pay for the package.</summary>
    readonly List<(StoreInfo Package, KitButton Button)> packageButtons = [];

    /// <summary>The rows of the members, the player first.</summary>
    readonly List<GuildGiftMemberRow> memberRows = [];

    /// <summary>The page with the packages and the page with the members, by <see cref="PackagesPage"/> and <see cref="MembersPage"/>.</summary>
    readonly SceneObject[] pages = new SceneObject[PageCount];    // assigned by Build

    ListPanel packagePanel = null!, memberPanel = null!;

    /// <summary>Tells the player what to choose on the current page.</summary>
    Label instructionLabel = null!;

    /// <summary>Shows how many jewels the chosen package contains.</summary>
    Label jewelCountLabel = null!;
    OptionSwitch selectAllSwitch = null!;
    KitButton backButton = null!, payButton = null!;

    /// <summary>The package that the player has chosen; null on the first page.</summary>
    StoreInfo? chosenPackage;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildGift, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<GuildGift>("길드 선물", (window, body) =>
    {
        window.instructionLabel = Kit.Label(body.Object, body.ReserveBox(InstructionHeight), "", Theme.Value, TextAlign.Centre);
        Rect page = body.ReserveBox(ListHeight);
        for (int i = 0; i < window.pages.Length; i++)
            window.pages[i] = new SceneObject("page", body.Object);

        // The list of packages is higher than a page, because it also takes the space of the buttons. They are only shown on the page with the members.
        Rect packagesBox = page with { Height = page.Height + WindowSize.Tall.ButtonHeight };
        window.packagePanel = Kit.List(window.pages[PackagesPage], packagesBox, new(page.Width, ListRow.Pitch));
        window.BuildMembersPage(page);

        window.backButton = body.Button("이전", window.OnClick_Back);
        window.payButton = body.MainButton("결제 및 선물하기", window.OnClick_Pay);
    }, WindowSize.Tall);

    /// <summary>
    /// Builds the page on which the player selects members: a switch for all members, the number of jewels in the package, and the list of members.
    /// </summary>
    void BuildMembersPage(Rect page)
    {
        const float headHeight = 56f, gap = 8f, switchWidthRatio = 0.55f;

        SceneObject parent = pages[MembersPage];
        selectAllSwitch = OptionSwitch.Build(parent, page with { Width = page.Width * switchWidthRatio }, "모두 선택", SelectAll);

        float countX = page.X + page.Width * switchWidthRatio + gap;
        StatRow countRow = Kit.Stat(parent, new Rect(countX, page.Y, page.Right - countX, headHeight), "구매량", "");
        jewelCountLabel = countRow.Value;

        float listOffset = headHeight + gap;
        Rect listBox = page with { Y = page.Y + listOffset, Height = page.Height - listOffset };
        memberPanel = Kit.List(parent, listBox, new(page.Width, PersonRow.Pitch));
    }

    public void Show()
    {
        IAPManager.Instance.Service.UpdateBalance();
        packageButtons.Clear();
        packagePanel.Clear();
        foreach (eStoreItemID id in packageIDs)
            AddPackage(DataManager.Instance.userData.storeData.FindOffer(id)!);
        packagePanel.Reposition();
        UpdatePackageButtons();
        ShowPackagesPage();
    }

    /// <summary>Leads from the second page to the first one, instead of closing the window.</summary>
    public bool TryGoBack()
    {
        if (!pages[MembersPage].ActiveSelf)
            return false;
        ShowPackagesPage();
        return true;
    }

    /// <summary>Shows how many jewels each selected member gets. The player always gets a share, too.</summary>
    internal void UpdateShares()
    {
        int selectedCount = memberRows.Count(row => row.IsSelected);
        int share = GuildGiftOrder.GetShare(chosenPackage!, Math.Max(1, selectedCount));
        foreach (GuildGiftMemberRow row in memberRows)
            row.SetAmount(row.IsSelected ? share : 0);
    }

    /// <summary>Called when the payment is done. Remembers the selected members for the next gift.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool isPaid = result == eWindowResult.Confirm;
        if (!isPaid)
            return;

        foreach (GuildGiftMemberRow row in memberRows)
            row.SaveSelection();
        bool isTopWindow = WindowManager.Instance.IsTopWindow(eWindowType.GuildGift);
        if (isTopWindow)
            this.CloseContainingWindow(eWindowResult.Close);
    }

    /// <summary>Looks again which packages the player can pay for, because the server tells this only after the window has opened.</summary>
    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 10;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdatePackageButtons();
    }

    void UpdatePackageButtons()
    {
        foreach (var (package, button) in packageButtons)
            button.IsEnabled = IAPManager.Instance.CanPay(package.GetProduct());
    }

    void AddPackage(StoreInfo package)
    {
        ListRow row = Kit.Row(packagePanel.Content, packagePanel.RowWidth);
        row.AddCell().Show(new CellContent(package.GetAtlas(), package.GetSprite()));
        row.AddTitle(package.GetJewelPackTitle());
        row.AddLine(package.GetGuildGiftDesc());
        row.AddLine(Phrase.NameAndValue(Locale.Text("가격"), package.GetPriceText()));

        KitButton button = row.AddButton("선택", () => ChoosePackage(package));
        button.IsClickableWhenDisabled = true;    // a touch then says why the player can't pay
        packageButtons.Add((package, button));
    }

    void ChoosePackage(StoreInfo package)
    {
        SoundManager.PlayButtonClick();
        string? refusal = IAPManager.Instance.GetRefusal(package.GetProduct());
        if (refusal is not null)
        {
            Toast.Show(refusal);
            return;
        }
        chosenPackage = package;
        ShowMembersPage();
    }

    void ShowPackagesPage()
    {
        ShowPage(PackagesPage);
        instructionLabel.Text = Locale.Text("선물을 선택해주세요.");
    }

    void ShowMembersPage()
    {
        ShowPage(MembersPage);
        instructionLabel.Text = Locale.Text("선물할 길드원을 선택해주세요.");
        ListMembers();
    }

    void ShowPage(int page)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == page);
        bool hasButtons = page == MembersPage;
        backButton.Object.SetActive(hasButtons);
        payButton.Object.SetActive(hasButtons);
    }

    void ListMembers()
    {
        jewelCountLabel.Text = chosenPackage!.GetSoldAmount().ToNumberFormat();
        selectAllSwitch.IsOn = false;

        memberRows.Clear();
        memberPanel.Clear();
        IEnumerable<GuildUserInfo> membersPlayerFirst = Guild.GetGuildMemberList().OrderByDescending(member => member.userNo == DataManager.GetUserNo());
        foreach (GuildUserInfo member in membersPlayerFirst)
            memberRows.Add(GuildGiftMemberRow.Build(memberPanel.Content, memberPanel.RowWidth, member, window: this));
        memberPanel.Reposition();
        UpdateShares();
    }

    void SelectAll(bool isOn)
    {
        foreach (GuildGiftMemberRow row in memberRows)
            row.SetSelected(isOn);
        UpdateShares();
    }

    void OnClick_Back()
    {
        SoundManager.PlayButtonClick();
        ShowPackagesPage();
    }

    public void OnClick_Pay()
    {
        SoundManager.PlayButtonClick();
        int[] otherMembers = [.. memberRows.Where(row => row.IsSelected && !row.IsOwn).Select(row => row.UserNo)];
        GuildGiftOrder order = GuildGiftOrder.Create(chosenPackage!, otherMembers);
        WindowManager.Instance.Show(this, eWindowType.PurchaseConfirm, chosenPackage, order);
    }
}
