namespace Vellicor.Game;

/// <summary>All mails with what they bring.</summary>
public sealed class MailBox : Component, iShow, iClosed
{
    sealed class Shared
    {
        public bool needToForceSave;
    }

    /// <summary>Something was taken since the box was opened.</summary>
    public static bool needToForceSave
    {
        get => World.Current.GetSharedState<Shared>().needToForceSave;
        set => World.Current.GetSharedState<Shared>().needToForceSave = value;
    }

    /// <summary>Frames from one look for new mails to the next.</summary>
    const int Interval = 30;

    readonly List<MailBoxItem> mailList = [];
    readonly HashSet<MailInfo> shown = [];
    ListPanel list = null!;    // bound by Build
    KitButton buttonGetAll = null!;

    [Window(eMessageBoxType.MailBox)]
    public static SceneObject Build() => Kit.Window<MailBox>("메일 박스", (window, body) =>
    {
        window.list = body.List(700f);
        window.list.EmptyNote = Locale.Text("받은 메일이 없습니다.");
        body.MainButton("모두 받기", window.OnClick_GetAll, button => window.buttonGetAll = button);
    }, WindowSize.Tall);

    public void Show()
    {
        needToForceSave = false;
        CancelDelayedCalls();
        mailList.Clear();
        shown.Clear();
        list.Clear();
        list.IsLoading = true;
        buttonGetAll.IsEnabled = false;
        CallAfter(0.1f, AddItem);
    }

    /// <summary>Takes each mail as its own button does; what finds no room stays.</summary>
    public void OnClick_GetAll()
    {
        SoundManager.PlayButtonClick();
        foreach (MailBoxItem item in mailList)
            if (item.Object.ActiveSelf)
                item.Take();
    }

    public void UpdateInfo()
    {
        list.Reposition();
        buttonGetAll.IsEnabled = mailList.Exists(item => item.Object.ActiveSelf);
    }

    /// <summary>What was taken is saved at once when the box closes.</summary>
    public void OnClosed()
    {
        DataManager.Instance.userData.mailData.Leave();
        if (!needToForceSave)
            return;
        DataManager.Instance.SaveNow();
        needToForceSave = false;
    }

    /// <summary>What comes while the box is open joins it below the others: no button moves away from the pointer.</summary>
    protected override void OnFrame()
    {
        if (!World.EveryFrames(Interval))
            return;
        foreach (MailBoxItem item in mailList)
            item.ShowMarked();
        if (DataManager.Instance.userData.GetMailList().Exists(mail => !shown.Contains(mail)))
            AddItem();
    }

    /// <summary>There may not be room for all: what somebody shall wear stands first, and last the gear that nobody needs.</summary>
    void AddItem()
    {
        foreach (MailInfo mail in DataManager.Instance.userData.GetMailList().OrderByDescending(Advisor.Instance.NeedsMail).ThenBy(mail => mail.HasGear))
            if (shown.Add(mail) && !mail.assetList.Exists(asset => asset is { assetType: eAssetType.Item, itemID: eItemID.None }))
                mailList.Add(MailBoxItem.Build(list.Content, this, mail));
        list.IsLoading = false;
        UpdateInfo();
    }
}
