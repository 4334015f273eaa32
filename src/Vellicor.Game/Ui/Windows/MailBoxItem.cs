/*
 * Shows a mail as a row with its title, a fixed number of reward cells and a button that takes the
 * goods. Take has the user data empty the mail, redraws what is left, and hides the row once
 * nothing remains. The sum of the amounts serves to notice goods that were added later.
 */
namespace Vellicor.Game;

/// <summary>A mail in the box: its title and what it brings.</summary>
public sealed class MailBoxItem : Component
{
    const float ButtonWidth = 112f;

    readonly List<MailBoxAssetItem> itemList = [];
    MailBox mailBoxUI = null!;    // bound by Build
    MailInfo mail = null!;
    /// <summary>
    /// The sum of the amounts at the last redraw, which ShowMarked compares with the current one.
    /// </summary>
    long shownAmount;

    public static MailBoxItem Build(SceneObject list, MailBox mailBoxUI, MailInfo mail)
    {
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        MailBoxItem item = row.Object.AddComponent<MailBoxItem>();
        item.mailBoxUI = mailBoxUI;
        item.mail = mail;
        row.AddTitle(OptionalTranslation.TranslateIfKnown(mail.title)).HasMarkup = false;    // it may contain a player's name
        for (int i = 0; i < MailInfo.MaxGoods; i++)
            item.itemList.Add(row.AddReward());
        row.AddButton("받기", item.OnClick_Get, ButtonWidth).AllowsRapidTouches = true;    // the next mail comes below the finger
        item.UpdateInfo();
        return item;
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
        // Goods that are still in the mail keep the row visible, so the player can try again.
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

    void UpdateInfo()
    {
        shownAmount = Amount;
        for (int i = 0; i < MailInfo.MaxGoods; i++)
        {
            // The cells are reused: with two goods, cells 0 and 1 are filled and the others
            // hidden.
            bool isFilled = i < mail.assetList.Count;
            itemList[i].SetActive(isFilled);
            if (isFilled)
                itemList[i].Init(mail.assetList[i]);
        }
    }
}
