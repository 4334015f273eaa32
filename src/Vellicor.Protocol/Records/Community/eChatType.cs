/*
 * Selects a message's audience: Guild goes with guildNo, Whisper with toUserNo.
 */
namespace Vellicor.Protocol;

public enum eChatType
{
    Normal = 0,
    Guild = 1,
    Whisper = 2,
}
