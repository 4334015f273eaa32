namespace Vellicor.Game;

[NotYet]
public sealed class Toast : SingletonMono_Destroyable<Toast>
{
    public void Show(eToastType toastType, eToastMessage toastMessage, float waitForHideTime) { }
}
