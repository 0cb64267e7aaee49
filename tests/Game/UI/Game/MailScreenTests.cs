namespace Vantrel.Game.Tests.UI;

/// <summary>The mail screens in their real layouts, against a server that keeps mail.</summary>
public class MailScreenTests
{
    private Session<PostOffice> session = null!;
    private Seat guest = null!;

    private PostOffice Office => session.Peers.Server.Manager;

    private SceneObject[] Rows => [.. guest["Mails/Body/List/View/Rows"].Children.Where(static row => row.IsActive)];

    [SetUp]
    public void OpenTheMailbox()
    {
        session = new Session<PostOffice>(guests: 1);
        guest = session.Seats[1];
        Office.Mails.Add(new Mail
        {
            Id = "gift",
            SenderName = "Marda",
            Title = "<color=red>Thanks",
            Gold = 1250,
            Currencies = { [BaseGameData.MakeDataId("WaxMark")] = 5 },
            Items = { [BaseGameData.MakeDataId("WillowTea")] = 3 },
            SentTimestamp = (int)DateTimeOffset.UtcNow.AddDays(-3.5).ToUnixTimeSeconds(),
        });
        Office.Mails.Add(new Mail { Id = "note", SenderName = "Osk", Title = "Ready", SentTimestamp = 43200 });
        guest.Tap(KeyCode.M);
    }

    [TearDown]
    public void Leave() => session.Dispose();

    [Test]
    public void AMailIsReadClaimedAndDeleted()
    {
        guest.Click(Rows[0]);
        string[] parts =
        [
            "Title", "From/Sender", "From/Date", "Gold/Text",
            "Currencies/CurrencyLine(Clone)/Amount", "Items/ItemPlain(Clone)/Amount",
        ];
        Assert.That(
            parts.Select(part => guest.TextOf($"Mails/Details/{part}")),
            Is.EqualTo(new[] { Markup.Escape("<color=red>Thanks"), "From: Marda", "3 Days ago", "Gold: 1,250", "5", "3" }));
        session.Run(5);
        Assert.That((guest.Shows("Mails/Details"), Office.Lists, Office.Reads), Is.EqualTo((true, 2, 1)), "after a refresh");

        var claim = guest["Mails/Details/Ways/Claim"];
        guest.Hand.Click(claim);
        guest.Click(claim);
        Assert.That(
            (guest.TakeMessage(), guest.Shows("Mails/Details"), Office.Claims),
            Is.EqualTo((Text("UI_MAIL_CLAIM_SUCCESS"), false, 1)), "after two clicks");
        guest.Click(Rows[0]);
        Assert.That(guest.Shows("Mails/Details/Items") || guest.Shows("Mails/Details/Currencies"), Is.False);
        guest.Click("Mails/Details/Ways/Delete");
        Assert.That((guest.TakeMessage(), Rows.Length), Is.EqualTo((Text("UI_MAIL_DELETE_SUCCESS"), 1)));
    }

    [Test]
    public void AnOldMailShowsItsDateAsThePlayerWritesIt()
    {
        guest.Click(Rows[1]);
        Assert.That(guest.TextOf("Mails/Details/From/Date"), Is.EqualTo("01/01/1970"));
        guest.ChooseLanguage("German");
        Assert.That(guest.TextOf("Mails/Details/From/Date"), Is.EqualTo("01.01.1970"));
    }

    [Test]
    public void ALateAnswerDoesNotFillTheDialogOfAnotherMail()
    {
        Office.Held = [];
        guest.Click(Rows[0]);
        guest.Click(Rows[1]);
        foreach (var answer in Enumerable.Reverse(Office.Held))
            session.Peers.Server.Do(answer);
        session.Run(0.2);
        Assert.That(guest.TextOf("Mails/Details/Title"), Is.EqualTo("Ready"));
    }

    [Test]
    public void AMailIsSentOnceAndItsFieldsAreLockedUntilTheAnswer()
    {
        bool IsLocked() => !guest["NewMail/Body/Receiver"].Get<InputField>()!.interactable;
        guest.Click("Mails/Body/Write");
        foreach (var (field, text) in new[] { ("Receiver", "Ann"), ("Subject", "Hi"), ("Gold/Amount", "12") })
        {
            guest.Click($"NewMail/Body/{field}");
            guest.Hand.Type(text);
        }
        Office.Held = [];
        guest.Click("NewMail/Body/Send");
        guest.Click("NewMail/Body/Send");
        session.Run(30);
        Assert.That(
            Office.Sent.Select(static mail => (mail.receiverName, mail.title, mail.gold)),
            Is.EqualTo(new[] { ("Ann", "Hi", 12) }));
        Assert.That((guest.TakeMessage(), IsLocked()), Is.EqualTo((Text("UI_ERROR_CONNECTION_TIMEOUT"), false)));

        guest.Click("NewMail/Body/Send");
        Assert.That(IsLocked());
        session.Peers.Server.Do(Office.Held[^1]);
        session.Run(0.2);
        Assert.That((guest.TakeMessage(), guest.Shows("NewMail")), Is.EqualTo((Text("UI_MAIL_SEND_SUCCESS"), false)));
    }

    [Test]
    public void WithoutAPeriodTheListIsAskedForOnce()
    {
        guest.Do(() => guest["Mails"].Get<UIMailList>()!.autoRefreshDuration = 0);
        session.Run(6);
        Assert.That(Office.Lists, Is.EqualTo(1), "not in every frame");
    }

    [Test]
    public void EachErrorHasItsText()
    {
        // A failed read closes the dialog, and the next click reads again.
        Refuse(() => guest.Click(Rows[0]), "SERVICE_NOT_AVAILABLE", "MAIL_READ_NOT_ALLOWED");
        guest.Click(Rows[0]);
        Refuse(
            () => guest.Click("Mails/Details/Ways/Claim"),
            "SERVICE_NOT_AVAILABLE", "MAIL_CLAIM_NOT_ALLOWED", "MAIL_CLAIM_ALREADY_CLAIMED", "MAIL_CLAIM_CANNOT_CARRY");
        Refuse(() => guest.Click("Mails/Details/Ways/Delete"), "SERVICE_NOT_AVAILABLE", "MAIL_DELETE_NOT_ALLOWED");
        guest.Click("Mails/Body/Write");
        Refuse(
            () => guest.Click("NewMail/Body/Send"),
            "SERVICE_NOT_AVAILABLE", "MAIL_SEND_NOT_ALLOWED", "MAIL_SEND_NO_RECEIVER", "NOT_ENOUGH_GOLD");

        void Refuse(Action ask, params string[] textsByCode)
        {
            foreach (string text in textsByCode)
            {
                Office.Error++;
                ask();
                Assert.That(guest.TakeMessage(), Is.EqualTo(Text($"UI_ERROR_{text}")).And.Not.Empty);
            }
            Office.Error = 0;
        }
    }

    private string Text(string key) => guest.Do(() => LanguageManager.GetText(key));

    /// <summary>One mailbox for everybody.</summary>
    public sealed class PostOffice : LanRpgNetworkManager
    {
        public List<Mail> Mails { get; } = [];

        public List<RequestSendMailMessage> Sent { get; } = [];

        public int Lists { get; private set; }

        public int Reads { get; private set; }

        public int Claims { get; private set; }

        /// <summary>The error code of all answers but the list.</summary>
        public byte Error { get; set; }

        /// <summary>When set, those answers wait here until the test gives them.</summary>
        public List<Action>? Held { get; set; }

        protected override void HandleRequestMailList(
            long connectionId, RequestMailListMessage request, Answer<ResponseMailListMessage> answer)
        {
            Lists++;
            answer(AckResponseCode.Success, new ResponseMailListMessage
            {
                mails = Mails.ConvertAll(static mail => new MailListEntry { Id = mail.Id, Title = mail.Title }),
            });
        }

        protected override void HandleRequestReadMail(
            long connectionId, RequestReadMailMessage request, Answer<ResponseReadMailMessage> answer)
        {
            Reads++;
            Reply(answer, new() { error = (ResponseReadMailMessage.Error)Error, mail = Find(request.id) });
        }

        protected override void HandleRequestClaimMailItems(
            long connectionId, RequestClaimMailItemsMessage request, Answer<ResponseClaimMailItemsMessage> answer)
        {
            Claims++;
            if (Error == 0)
                Mails[Mails.IndexOf(Find(request.id))] = new Mail { Id = request.id, IsClaim = true };
            Reply(answer, new() { error = (ResponseClaimMailItemsMessage.Error)Error });
        }

        protected override void HandleRequestDeleteMail(
            long connectionId, RequestDeleteMailMessage request, Answer<ResponseDeleteMailMessage> answer)
        {
            if (Error == 0)
                Mails.Remove(Find(request.id));
            Reply(answer, new() { error = (ResponseDeleteMailMessage.Error)Error });
        }

        protected override void HandleRequestSendMail(
            long connectionId, RequestSendMailMessage request, Answer<ResponseSendMailMessage> answer)
        {
            Sent.Add(request);
            Reply(answer, new() { error = (ResponseSendMailMessage.Error)Error });
        }

        private Mail Find(string id) => Mails.Single(mail => mail.Id == id);

        private void Reply<T>(Answer<T> answer, T response)
        {
            var code = Error == 0 ? AckResponseCode.Success : AckResponseCode.Error;
            if (Held == null)
                answer(code, response);
            else
                Held.Add(() => answer(code, response));
        }
    }
}
