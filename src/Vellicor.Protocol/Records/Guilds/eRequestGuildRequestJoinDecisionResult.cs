/*
 * Answers the master's decision on an applicant. A refusal that worked is a success, not an error.
 */
namespace Vellicor.Protocol;

public enum eRequestGuildRequestJoinDecisionResult
{
    SuccessAccept = 0,
    SuccessDenial = 1,
    Error = 2,
}
