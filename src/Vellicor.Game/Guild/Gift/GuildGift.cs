using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Jewels for several members of the guild: first the package, then who shares it.</summary>
public sealed class GuildGift : Component, iShow, iGoBack, iMessageBox
{
    const int Packages = 0, Members = 1;
    const float ListHeight = 560f;

    static readonly eStoreItemID[] itemList = [CashToJewel3, CashToJewel4, CashToJewel5, CashToJewel6];

    readonly List<GuildGiftMemberListItem> memberList = [];
    readonly SceneObject[] content = new SceneObject[2];    // bound by Build
    ListPanel packages = null!, members = null!;
    Label info = null!, amount = null!;
    Toggle selectAll = null!;
    KitButton back = null!, pay = null!;
    StoreInfo? chosen;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.GuildGift, IsUndisturbed = true)]
    public static SceneObject Build() => Kit.Window<GuildGift>("길드 선물", (window, body) =>
    {
        window.info = Kit.Label(body.Object, body.TakeHeight(32f), "", Theme.Value, TextAlign.Centre);
        Rect place = body.TakeHeight(ListHeight);
        for (int i = 0; i < window.content.Length; i++)
            window.content[i] = new SceneObject("page", body.Object);
        // The first page has no buttons below it.
        window.packages = Kit.List(window.content[Packages], place with { Height = place.Height + WindowSize.Tall.ButtonHeight }, new(place.Width, ListRow.Pitch));
        window.BuildMembers(place);
        body.Button("이전", window.OnClick_Back, button => window.back = button);
        body.MainButton("결제 및 선물하기", window.OnClick_Billing, button => window.pay = button);
    }, WindowSize.Tall);

    public void Show()
    {
        packages.Clear();
        foreach (eStoreItemID id in itemList)
            AddPackage(DataManager.Instance.userData.storeData.GetStoreInfo(id)!);
        packages.Reposition();
        SetShow(Packages);
    }

    public bool TryGoBack()
    {
        if (!content[Members].ActiveSelf)
            return false;
        SetShow(Packages);
        return true;
    }

    /// <summary>All who are chosen, the player among them, get the same.</summary>
    internal void UpdateMemberGiftInfo()
    {
        int share = GuildGiftOrder.GetShare(chosen!, Math.Max(1, memberList.Count(row => row.IsSelected)));
        foreach (GuildGiftMemberListItem row in memberList)
            row.SetAmount(row.IsSelected ? share : 0);
    }

    /// <summary>Back from the payment. The goods are under way already; the choice is kept for the next gift.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result != eMessageBoxResult.Confirm)
            return;
        foreach (GuildGiftMemberListItem row in memberList)
            row.KeepChoice();
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.GuildGift))
            this.CloseContainingWindow(eMessageBoxResult.Close);
    }

    void BuildMembers(Rect place)
    {
        const float headHeight = 56f, gap = 8f;
        SceneObject page = content[Members];
        OptionSwitch all = OptionSwitch.Build(page, place with { Width = place.Width * 0.55f }, "모두 선택", SelectAll);
        selectAll = all.Object.GetComponentsInChildren<Toggle>().First();
        float x = place.X + place.Width * 0.55f + gap;
        StatRow bought = Kit.Stat(page, new Rect(x, place.Y, place.Right - x, headHeight), "구매량", "");
        amount = bought.Value;
        members = Kit.List(page, new Rect(place.X, place.Y + headHeight + gap, place.Width, place.Height - headHeight - gap),
            new(place.Width, PersonRow.Pitch));
    }

    void AddPackage(StoreInfo package)
    {
        ListRow row = Kit.Row(packages.Content, packages.RowWidth);
        row.AddCell().Show(new CellContent(package.GetAtlasForReturn(), package.GetSpriteForReturn()));
        row.AddTitle(package.GetGuildGiftTitle());
        row.AddLine(package.GetGuildGiftDesc());
        row.AddLine(Phrase.NameAndValue(Locale.Text("가격"), package.GetPrice()));
        KitButton button = row.AddButton("선택", () => Choose(package));
        button.IsEnabled = package.GetPrice() != StoreInfo.NoPrice;
        button.Button.IsClickableWhenDisabled = true;
    }

    void Choose(StoreInfo package)
    {
        SoundManager.PlayButtonClick();
        if (package.GetPrice() == StoreInfo.NoPrice)
        {
            Toast.Show(IAPManager.Instance.GetRefusal(package.GetRealStoreItemID())!);
            return;
        }
        chosen = package;
        SetShow(Members);
    }

    void SetShow(int page)
    {
        for (int i = 0; i < content.Length; i++)
            content[i].SetActive(i == page);
        back.Object.SetActive(page == Members);
        pay.Object.SetActive(page == Members);
        info.Text = Locale.Text(page == Members ? "선물할 길드원을 선택해주세요." : "선물을 선택해주세요.");
        if (page == Members)
            AddMembers();
    }

    void AddMembers()
    {
        amount.Text = chosen!.GetReturnAmount().ToNumberFormat();
        selectAll.IsOn = false;
        memberList.Clear();
        members.Clear();
        foreach (GuildUserInfo member in Guild.GetGuildMemberList().OrderByDescending(member => member.userNo == DataManager.GetUserNo()))
            memberList.Add(GuildGiftMemberListItem.Build(members.Content, members.RowWidth, member, this));
        members.Reposition();
        UpdateMemberGiftInfo();
    }

    void SelectAll(bool isOn)
    {
        foreach (GuildGiftMemberListItem row in memberList)
            row.SetChecked(isOn);
        UpdateMemberGiftInfo();
    }

    void OnClick_Back()
    {
        SoundManager.PlayButtonClick();
        SetShow(Packages);
    }

    public void OnClick_Billing()
    {
        SoundManager.PlayButtonClick();
        int[] others = [.. memberList.Where(row => row is { IsSelected: true, IsMine: false }).Select(row => row.UserNo)];
        MessageBoxManager.Instance.Show(this, eMessageBoxType.PurchaseConfirm, chosen, GuildGiftOrder.Create(chosen!, others));
    }
}
