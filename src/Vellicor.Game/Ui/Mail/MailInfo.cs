using Roveru77;

namespace Vellicor.Game.Soon;

public class MailInfo : MailInfoClass;
