/*
 * Filters the content's levels by highest number and by time of change, then cuts one page out of
 * them; "count" is the size of the whole filtered list, not of the page.
 */
using Newtonsoft.Json.Linq;

namespace Velmora.Server.Commands.Content;

/// <summary>Sends, page by page, the levels that changed after a moment.</summary>
public sealed class GetLevels : ServerCommand
{
    private const int LONGEST_PAGE = 200;

    public override bool needsStore => false;

    public override CommandReply execute(CommandRequest request)
    {
        var limit = Math.Clamp(request.number("limit"), 1, LONGEST_PAGE);
        var page = Math.Max(request.number("page"), 1);
        var newest = request.number("maxLevel") is > 0 and var last ? last : int.MaxValue;
        var since = request.number("timestamp");
        // A level without a timestamp fails the comparison, so it is sent only when since is 0.
        var rows = request.content.levels.Where(level => level.level <= newest)
            .Where(level => since == 0 || level.timestamp > since)
            .ToList();
        // Page 3 with limit 200 skips 400 rows. The product is reckoned as long, since a huge page
        // would overflow an int, and a page past the end has no rows.
        return CommandReply.success(new JObject
        {
            ["rows"] = new JArray(rows.Skip((int)Math.Min(int.MaxValue, (page - 1L) * limit)).Take(limit)
                .Select(static level => level.json)),
            ["count"] = rows.Count,
            ["page"] = page,
            ["limit"] = limit,
        });
    }
}
