namespace Vantrel.Game.Tests.Network;

public class MailTests
{
    [TestCase("1:10;2:5;", ExpectedResult = "1:10;2:5;")]
    [TestCase(";;1:10;;", ExpectedResult = "1:10;")]
    [TestCase("1:10;1:7", ExpectedResult = "1:7;")]
    [TestCase("1:2:3;1;x:5;5:x;7:99999", ExpectedResult = "", Description = "none of them is an entry")]
    public string AttachedItemsRoundTripAsText(string text)
    {
        var mail = new Mail();
        mail.ReadItems(text);
        return mail.WriteItems();
    }

    [Test]
    public void MailIsNotAvailableInLanGames()
    {
        using var hamlet = new Hamlet(guests: 1);
        var (manager, answers) = (hamlet.Game.Clients[0].Manager, new List<string>());
        hamlet.Game.Clients[0].Do(() =>
        {
            manager.RequestMailList(true, (code, response) => answers.Add($"{code} {response?.mails.Count}"));
            manager.RequestReadMail("a", (code, response) => answers.Add($"{code} {response?.error}"));
            manager.RequestClaimMailItems("a", (code, response) => answers.Add($"{code} {response?.error}"));
            manager.RequestDeleteMail("a", (code, response) => answers.Add($"{code} {response?.error}"));
            manager.RequestSendMail("Ann", "Hi", "", 5, (code, response) => answers.Add($"{code} {response?.error}"));
        });
        hamlet.Game.Run(0.2);
        Assert.That(answers, Is.EqualTo(new[] { "Error 0" }.Concat(Enumerable.Repeat("Error NotAvailable", 4))));
    }
}
