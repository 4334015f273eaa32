namespace Vellicor.Game;

/// <summary>
/// Leads the player to more of a material: to his mails while some of it lies there, otherwise to the shop. So nobody buys what he already has in a mail.
/// </summary>
static class MaterialSource
{
    public static bool IsAvailable(ItemInfo material) => IsInMail(material) || ItemShop.Sells(material);

    public static bool IsInMail(ItemInfo material) => DataManager.Instance.userData.mailData.CountInMails(material) > 0;

    /// <summary>
    /// Opens the window from which the player gets a material: his mails if one of them contains the material, otherwise the shop for materials.
    /// </summary>
    /// <param name="caller">The window that is told when the player has closed the mails or the shop.</param>
    /// <param name="count">How much of the material the player needs in all. The shop offers what is missing.</param>
    /// <param name="levelToReach">The reinforce level up to which this amount suffices on average, or 0 if it is only for a single attempt.</param>
    public static void Open(iWindowListener? caller, ItemInfo material, int count, int levelToReach = 0)
    {
        if (!IsInMail(material))
            WindowManager.Instance.Show(caller, eWindowType.ItemShop, material, count, levelToReach);
        else if (iItemContainer.GetContainer(material).RequireRoom(material, count: 1))
            WindowManager.Instance.Show(caller, eWindowType.MailBox, material);
    }
}
