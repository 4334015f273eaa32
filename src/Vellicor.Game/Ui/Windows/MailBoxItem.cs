namespace Vellicor.Game;

/// <summary>A mail in the box: its title and what it brings.</summary>
public sealed class MailBoxItem : Component
{
    const float Width = WindowSize.RowWidth, ButtonWidth = 112f, CellSize = 64f, CellPitch = 70f;

    readonly List<MailBoxAssetItem> itemList = [];
    MailBox mailBoxUI = null!;    // bound by Build
    MailInfo mail = null!;
    long shownAmount;

    public static MailBoxItem Build(SceneObject list, MailBox mailBoxUI, MailInfo mail)
    {
        Panel panel = Kit.Panel(list, "mail", new Rect(0f, 0f, Width, ListRow.Height));
        panel.CanBeCulled = true;
        MailBoxItem row = panel.Object.AddComponent<MailBoxItem>();
        (row.mailBoxUI, row.mail) = (mailBoxUI, mail);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, ListRow.Height), "row");
        // What else finds no room may join such a mail while it is looked at.
        int places = mail.title == MailInfo.WithoutRoom ? MailInfo.MaxGoods : Math.Clamp(mail.assetList.Count, 1, MailInfo.MaxGoods);
        float cells = places * CellPitch, right = Width - ButtonWidth - 16f;
        for (int i = 0; i < MailInfo.MaxGoods; i++)
            row.itemList.Add(MailBoxAssetItem.Build(panel.Object, right - (MailInfo.MaxGoods - i) * CellPitch, (ListRow.Height - CellSize) / 2f, CellSize));
        float textWidth = right - cells - 24f;
        Kit.Label(panel.Object, new Rect(16f, 8f, textWidth, ListRow.Height - 16f), OptionalTranslation.TranslateIfKnown(mail.title), Theme.RowTitle with { Size = 20f }).HasMarkup = false;    // it may hold a name
        Kit.Button(panel.Object, new Rect(right + 4f, 12f, ButtonWidth, 72f), "받기", row.OnClick_Get).AllowsRapidTouches = true;    // the next mail comes below the finger
        row.UpdateInfo();
        return row;
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        Take();
    }

    internal void Take()
    {
        bool isEmpty = DataManager.Instance.userData.TakeMail(mail);
        UpdateInfo();
        MailBox.needToForceSave = true;
        if (!isEmpty)
            return;
        Object.SetActive(false);
        mailBoxUI.UpdateInfo();
    }

    /// <summary>Goods may have joined those that wait.</summary>
    internal void ShowMarked()
    {
        if (shownAmount != Amount)
            UpdateInfo();
    }

    long Amount => mail.assetList.Sum(goods => goods.amount);

    /// <summary>The goods stand beside the button, also those that are left when some were taken.</summary>
    void UpdateInfo()
    {
        shownAmount = Amount;
        int first = Math.Max(0, MailInfo.MaxGoods - mail.assetList.Count);
        for (int i = 0; i < MailInfo.MaxGoods; i++)
        {
            itemList[i].SetActive(i >= first);
            if (i >= first)
                itemList[i].Init(mail.assetList[i - first]);
        }
    }
}
