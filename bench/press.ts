/*
 * Walks people's usual ways through the app, press by press, in two lanes that run side by side,
 * and judges how soon each press was answered. A way is a list of presses in a fixed order: most
 * begin where the one before ended, and some first bring the page to a new place with a function
 * of their own. For every press the page is prepared, then `measure` presses and waits, and the
 * figures are kept under the name of the press. When the rounds are over, medians are taken and
 * compared with fixed limits and with each other. A failed press is noted and the walk goes on, so
 * one missing thing doesn't cost the rest of the figures.
 */
import {fileURLToPath} from 'node:url'
import {parseArgs} from 'node:util'
import type {Page} from 'playwright-core'
import {pickFilm} from '../e2e/film'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import type {Sandbox} from '../sandbox/server'
import {HOUSE_WARM_DELAY_MS, HOUSE_WINDOW_MS} from '../src/lib/voz/house-tables/measures'
import {silentSurface} from './phone/silent-surface'
import {measure, medians, NothingToPress, type Press, REST_MS} from './press/measure'
import {REGISTER_WAY} from './press/register'
import {type Answer, watchPresses} from './press/watch'
import {beginRound, tell, tellMissing, within} from './run/within'

/** A press that shows nothing for longer seems to have gone unnoticed. */
const MOST_MS = 100

/**
 * One picture at 60 a second lasts 16.7 ms, rounded up. It is the slack in the comparisons of
 * `judge`.
 */
const FRAME_MS = 17

/** What may answer no later than something else: within the same frame or before. */
const NO_LATER = {
  face: 'thread',
  video: 'thread',
  follow: 'like',
  switch: 'like',
  story: 'picture',
  shutter: 'like',
  'day of a booking': 'feed chip',
  'time of a booking': 'feed chip',
  conversation: 'thread',
  'letter in a message': 'letter in a comment',
  'letter in a search': 'letter in a comment',
  wallet: 'feed chip',
  'letter in the register': 'letter in a search',
  'next letter in the register': 'next letter of the search',
  'explore tab': 'feed chip',
  'games tab': 'feed chip',
  'games tab back': 'feed chip',
  'lobby row while tables play': 'lobby row',
  'tap in Drellin': 'like',
  'stage of the sales': 'feed chip',
  'tab of a hub': 'feed chip',
  kitchen: 'feed chip',
  cover: 'thread',
  play: 'like',
  'duty tab': 'feed chip',
  'colour of a shop': 'feed chip',
}

/**
 * The name goes between the quotes as it is, so it must have no double quote in it.
 */
const id = (name: string) => `[data-testid="${name}"]`
const label = (name: string) => `[aria-label="${name}"]`
/**
 * The condition is added to the very end, so it holds for the last element of the selector. A list
 * with commas would get it on its last part alone.
 */
const selected = (what: string) => `${what}[aria-selected=true]`
/**
 * There is no `at`, so nothing is looked for and the key goes to whatever is open. That makes the
 * press depend on the one before it: `run` skips it when that one found nothing to press.
 */
const back = (to: string): Pick<Press, 'key' | 'to'> => ({key: 'Escape', to})

/**
 * The tab is named by where its parent stands, not by its state. So the same selector finds it
 * before the press and, through `selected`, after it.
 */
const CHIP = `${id('homeFeed')} div:nth-child(2) > [role=tab]`
const FACE = `${id('homeFeed')} [aria-label$="’s picture"]`
const PICTURE = `${id('homeFeed')} ${id('postPicture')}`
/**
 * Serves twice: its coming shows that the picture is open, and with "!" before it, its going shows
 * that the picture is closed.
 */
const CLOSE = label('Close the picture')
const VIDEO = `${id('homeFeed')} [aria-label^="Video by "]`
const DISCARD = label('Discard')

/**
 * Found only once suggestions are drawn, so a room counts as open with its first tile and not with
 * its empty frame.
 */
const TILE = `${id('explore-suggested')} [role=button]`
const EXPLORE_TAB = id('exploreTab-eat')

/** In front of a camera: another show has no picture. */
const LIVE = ':is([aria-label*="Khadija"], [aria-label*="Salma"])[aria-label$=" is live"]'

const CHAT = id('chat-youssef.mirvak.test')
/**
 * One thing ties three presses together: the market is there when it appears, it is then pressed
 * itself, and going back has to bring it into sight again.
 */
const LAMP = id('thing-p:pierced-lamp')

/**
 * Several days can match. The first one in reach is pressed, and days that can't be booked are
 * left out.
 */
const MONDAY = `${id('bookServiceScreen')} [aria-label^="Monday"]:not([aria-disabled=true])`
/**
 * Asks that `aria-selected` is there, whatever its value, so a time matches both before and after
 * it is chosen.
 */
const TIME = `${id('bookServiceScreen')} [aria-label*=":"][aria-selected]`

const STAGE = `${id('saleStages')} div:nth-child(2) > [role=tab]`

const HUB_TAB = `${id('roomTabs')} [role=tab]:nth-child(2)`

const KITCHEN = id('hubEatKitchen-darnaji')

/**
 * The order is part of the measurement. “like” leads to the very label that “like taken back”
 * presses, and a “next letter” has no place of its own because it types into the field that still
 * has the focus. Names must differ across all ways: the figures are gathered by name, so two
 * presses with one name would be mixed in the medians.
 */
const WAY: readonly Press[] = [
  {name: 'from Today to the market', at: label('Open the market'), to: LAMP},
  {name: 'market card', at: LAMP, to: id('productBuyBox')},
  {name: 'back to the market', ...back(LAMP)},
  {name: 'back to Today', ...back(label('Open Home'))},
  {name: 'from Today to Home', at: label('Open Home'), to: id('postText')},
  {name: 'like', at: label('Like'), to: label('Unlike')},
  {name: 'like taken back', at: label('Unlike'), to: `!${label('Unlike')}`},
  {name: 'thread', at: id('postText'), to: id('threadReplyTo')},
  {name: 'back to the feed', ...back(id('homeFeed'))},
  {name: 'thread again', at: id('postText'), to: id('threadReplyTo')},
  {name: 'back again', ...back(id('homeFeed'))},
  {name: 'face', at: FACE, to: id('profileHeader')},
  {name: 'follow', before: unfollow, at: id('followBtn'), to: id('unfollowBtn')},
  {name: 'follow taken back', at: id('unfollowBtn'), to: id('followBtn')},
  {name: 'back from the profile', ...back(id('homeFeed'))},
  {name: 'post menu', at: id('postDropdownBtn'), to: id('postMenuIsland')},
  {name: 'post menu away', ...back(`!${id('postMenuIsland')}`)},
  {name: 'share', at: id('postShareBtn'), to: id('shareIsland')},
  {name: 'share away', ...back(`!${id('shareIsland')}`)},
  {name: 'comments', at: id('replyBtn'), to: id('commentsIsland')},
  {name: 'letter in a comment', at: id('commentInput'), key: 'a', to: id('commentInput')},
  {name: 'next letter', key: 'b', to: id('commentInput')},
  {name: 'comments away', ...back(`!${id('commentsIsland')}`)},
  {name: 'picture', at: PICTURE, to: CLOSE},
  {name: 'picture away', ...back(`!${CLOSE}`)},
  {name: 'video', at: VIDEO, to: id('videoLightbox'), moves: true},
  {name: 'video away', ...back(`!${id('videoLightbox')}`)},
  {name: 'feed chip', at: CHIP, to: selected(CHIP)},
  {
    name: 'letter in a post',
    before: beginThread,
    at: id('composerTextInput'),
    key: 'a',
    to: id('composerTextInput'),
  },
  {name: 'next letter in it', key: 'b', to: id('composerTextInput')},
  {name: 'ask before it closes', ...back(DISCARD)},
  {name: 'post discarded', at: DISCARD, to: `!${id('composerTextInput')}`},
  {name: 'room', at: id('homeRoom-explore'), to: TILE},
  {name: 'room back', at: id('homeRoom-foryou'), to: `${id('homeFeed')} ${id('postText')}`},
  {name: 'room again', at: id('homeRoom-explore'), to: TILE},
  {name: 'search page', at: id('spineAsk'), to: id('stripSearchField')},
  {name: 'letter in a search', key: 'a', to: id('stripSearchField')},
  {name: 'next letter of the search', key: 'b', to: id('stripSearchField')},
  {name: 'search away', ...back(`!${id('stripSearch')}`)},
  {name: 'story', at: '[aria-label$="’s stories"]', to: id('storyProgress')},
  {name: 'story away', ...back(`!${id('storyProgress')}`)},
  {name: 'live', at: LIVE, to: id('liveRoom'), moves: true},
  {name: 'live away', ...back(`!${id('liveRoom')}`)},
  {name: 'camera', at: id('storiesTrayCreate'), to: id('viewfinder')},
  {name: 'shutter', at: id('spineShutter'), to: id('shotPreview')},
  {name: 'shot away', ...back(`!${id('shotPreview')}`)},
  {name: 'camera away', ...back(`!${id('viewfinder')}`)},
  {name: 'messages', at: id('homeHeaderChats'), to: id('inboxPager')},
  {name: 'messages away', ...back(`!${id('inboxPager')}`)},
  {name: 'explore tab', at: EXPLORE_TAB, to: selected(EXPLORE_TAB)},
  {name: 'conversation', before: openMessages, at: CHAT, to: id('messageRow')},
  {name: 'letter in a message', at: id('chatInput'), key: 'a', to: id('chatInput')},
  {name: 'next letter of the message', key: 'b', to: id('chatInput')},
  {name: 'back to the messages', ...back(CHAT)},
  {name: 'seat', at: label('Shop'), to: selected(label('Shop'))},
  {name: 'seat back', at: label('Today'), to: selected(label('Today'))},
  {name: 'seat again', at: label('Shop'), to: selected(label('Shop'))},
  {name: 'ask field', at: id('spineAsk'), to: id('spineField')},
  {name: 'letter in it', key: 'a', to: id('spineField')},
  {name: 'wallet', before: openYou, at: label('Wallet'), to: id('walletScreen')},
  {
    name: 'switch',
    before: openFeedSettings,
    at: id('hideReplies'),
    to: `${id('hideReplies')}[aria-checked=false]`,
  },
  {name: 'day of a booking', before: openBooking, at: MONDAY, to: selected(MONDAY)},
  {name: 'time of a booking', before: awaitTimes, at: TIME, to: selected(TIME)},
  {name: 'stage of the sales', before: openOrders, at: STAGE, to: selected(STAGE)},
  {name: 'tab of a hub', before: openShop, at: HUB_TAB, to: selected(HUB_TAB)},
  {name: 'kitchen', before: openKitchens, at: KITCHEN, to: id('hubEatMenu')},
]

/**
 * Matches by the beginning of the name, so any document on the shelf will do.
 */
const COVER = '[data-testid^="libraryDocument-"]'
const DUTY = id('duty-stock')
/**
 * Each press here brings its own beginning, so one that fails doesn't keep the next from being
 * tried.
 */
const STUDIO_WAY: readonly Press[] = [
  {name: 'duty tab', before: openDesk, at: DUTY, to: selected(DUTY)},
  {name: 'cover', before: openLibrary, at: COVER, to: id('readerScreen')},
  {name: 'play', before: openBook, at: label('Listen'), to: id('playerPill'), isLively: true},
]

/**
 * The # stands inside a quoted value, so it is not read as the sign of an id.
 */
const RED = id('swatch-#FE2C55')
/** By itself: whatever else is busy would hold up the page in its frame. */
const STYLE_WAY: readonly Press[] = [
  {
    name: 'colour of a shop',
    before: openStyle,
    at: RED,
    to: selected(RED),
    restyles: '/shop-pages/',
  },
]

/** In the games edition, with all its pages mounted. */
const GAMES_WAY: readonly Press[] = [
  {name: 'games tab', at: id('gamesTab-games'), to: id('play-sig')},
  {name: 'games tab back', at: id('gamesTab-tonight'), to: id('dailyGift')},
]
/** In the lobby of the board game, whose tables are played forward soon after it opens. */
const LOBBY_ROW = id('sigLobbyPlay-teams')
const SETUP = id('sigTableSheet')
/**
 * The first and the last press are the same, once at rest and once while the tables are busy, and
 * are compared in the end. The one between has to close the sheet, or the last would find its
 * answer there already.
 */
const LOBBY_WAY: readonly Press[] = [
  {name: 'lobby row', at: LOBBY_ROW, to: SETUP},
  {name: 'lobby row away', ...back(`!${SETUP}`)},
  {name: 'lobby row while tables play', before: bringTables, at: LOBBY_ROW, to: SETUP},
]

const CARD = '[data-testid^="mariassCard-"]'
const BID = '[data-testid^="mariassBid-"]'
/**
 * Counts from 1 among the siblings: `card(2)` is the card in the second place, whichever card was
 * dealt there.
 */
const card = (at: number) => `div:nth-child(${at}) > ${CARD}`
/** At a table, after the deal. The house never stands still there. */
const CARDS_WAY: readonly Press[] = [
  {
    name: 'card',
    before: sitDown,
    at: card(2),
    to: selected(card(2)),
    isLively: true,
  },
  {
    name: 'card while an expert thinks',
    before: awaitThoughts,
    at: card(3),
    to: selected(card(3)),
    isLively: true,
  },
  {
    name: 'tap in Drellin',
    before: openDrellin,
    at: id('drellinArea'),
    to: id('drellinScore'),
    isLively: true,
  },
]

/**
 * Every edition gives both keys. The walks of a lane share one sandbox, and a key left out would
 * keep its value from the walk before.
 */
const MAIN_EDITION = {APPLICATION_ID: 'com.mirvak.app', OTHER_GAMES: ''}
const GAMES_EDITION = {APPLICATION_ID: 'com.mirvak.games', OTHER_GAMES: 'true'}
const BOARD_EDITION = {...GAMES_EDITION, OTHER_GAMES: ''}

/** The next stretch of time has other tables, which are to be played forward from the beginning. */
async function bringTables(page: Page) {
  // Sent as text so that the number can be put in; a function run in the page can't see the
  // constants of this module. `now` keeps the old clock, because a `Date.now` that called itself
  // would never end. The clock is moved before the app comes back to the front, so what it reads
  // from then on is already one window later.
  await page.evaluate(`{
    const now = Date.now
    Date.now = () => now() + ${HOUSE_WINDOW_MS}
    __preview.appState.set('background')
    __preview.appState.set('active')
  }`)
  // No rest is added as elsewhere: the press is to fall into the work of the tables, not after it.
  await page.waitForTimeout(HOUSE_WARM_DELAY_MS)
}

/** At a table against experts, with a hand of cards. */
async function sitDown(page: Page) {
  await page.evaluate(() => {
    // Stored before the table is opened, since a table that is already open may not look again.
    const settings = JSON.stringify({partner: 'expert', rivals: 'expert'})
    localStorage.setItem('mirvak_mariass/settings', settings)
  })
  await follow(page, 'mirvak://games/mariass')
  await page.getByTestId('mariassPlayNow').click()
  // A bid on offer tells that the cards have been dealt and can be tapped.
  await page.locator(BID).first().waitFor()
  await page.waitForTimeout(REST_MS)
}

/** Takes every turn until the house has to think. */
async function awaitThoughts(page: Page) {
  const thoughts = page.getByTestId('tableThinking')
  // Shorter than the 30 seconds that `run` gives to a preparation, so the error that says what
  // went wrong comes first.
  const end = Date.now() + 20_000
  // `isVisible` answers at once and doesn't wait, so the loop looks afresh after every try. There
  // is no rest at its end either, as the thinking could be over by then.
  while (!(await thoughts.isVisible())) {
    if (Date.now() > end) throw new Error('the house never had to think')
    // While there are bids, the first is taken; without them, the first card. A click may fail,
    // because the thing can go between the count and the click or be out of turn. That is ignored,
    // and after at most 100 ms the next turn looks at what is there now.
    const bids = page.locator(BID)
    const next = (await bids.count()) ? bids : page.locator(CARD)
    await next
      .first()
      .click({force: true, timeout: 100})
      .catch(() => {})
  }
}

/** Without a graphics card a browser paints so slowly that nothing else could be told. */
async function openDrellin(page: Page) {
  // Has to come before the game is opened, since a canvas asks for its context when it is set up.
  // From then on every canvas of this page gets the silent one, whatever kind it asks for. A
  // picture takes many calls of `drawElements`, but only the first in a task counts: thirty calls
  // raise `data-picture` by 1, and the microtask lifts the bar once the script has ended.
  await page.evaluate(`{
    const {context} = (${silentSurface})()
    let pictures = 0
    let isDrawing = false
    // A picture answers a tap, though the page doesn't change with it. It is drawn in one task.
    context.drawElements = () => {
      if (isDrawing) return
      isDrawing = true
      queueMicrotask(() => { isDrawing = false })
      document.querySelector('${id('drellinArea')}')?.setAttribute('data-picture', ++pictures)
    }
    HTMLCanvasElement.prototype.getContext = () => context
  }`)
  await follow(page, 'mirvak://games/drellin')
  await page.getByTestId('drellinArea').waitFor()
  // Without them only the game's own work is measured.
  await page.getByTestId('drellinSound').tap()
  // Lets the opening of the game die down, so that it isn't counted with the tap.
  await page.waitForTimeout(REST_MS)
}

/** The demo account follows most of those whom it meets. */
async function unfollow(page: Page) {
  // `count` doesn't wait. That is enough here because the press before ended with the profile in
  // sight, followed by a rest.
  const follows = page.getByTestId('unfollowBtn')
  // A mouse would stay on it, and it would look pressed before it is.
  if (await follows.count()) await follows.tap()
  await page.waitForTimeout(REST_MS)
}

async function openFeedSettings(page: Page) {
  // Leaves the wallet, which the press before opened.
  await page.keyboard.press('Escape')
  await page.getByLabel('You', {exact: true}).click()
  // Each button stands on the page that the one before it opens, so they are pressed in this
  // order. The names must match exactly: otherwise “You” would also find any label with “your” in
  // it.
  for (const name of ['Settings', 'What you read', 'Following feed'])
    await page.getByRole('button', {name, exact: true}).click()
  // The press leads to `aria-checked=false`, so the switch has to be on when this is done.
  await page.getByTestId('hideReplies').waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openYou(page: Page) {
  // Leaves the field in which the press before typed a letter.
  await page.keyboard.press('Escape')
  await page.getByLabel('You', {exact: true}).click()
  await page.getByTestId('youScreen').waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openOrders(page: Page) {
  // Leaves the booking, which lies over the seats.
  await page.keyboard.press('Escape')
  await page.getByTestId('v1Seat-orders').click()
  await page.locator('[data-testid^="sale-sale"]').first().waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openShop(page: Page) {
  // Needs no Escape, as the press before ended on another seat.
  await page.getByTestId('v1Seat-shop').click()
  await page.getByTestId('shopHead').waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openKitchens(page: Page) {
  await page.getByTestId('v1Seat-today').click()
  await page.getByTestId('todayEatDoor').click()
  await page.getByTestId('hubEatWhere').waitFor()
  await page.waitForTimeout(REST_MS)
  // The comma belongs to the pattern: it keeps out a button that is called just “Home”.
  await page.getByRole('button', {name: /^Home, /}).click()
  await page.locator(KITCHEN).waitFor()
  await page.waitForTimeout(REST_MS)
}

async function awaitTimes(page: Page) {
  // The times belong to the day chosen by the press before, so this only waits for them.
  await page.locator(TIME).first().waitFor()
  await page.waitForTimeout(REST_MS)
}

/**
 * The link is handed over as an argument, because the inner function runs in the page and can't
 * reach the outer one's variables. It is done as soon as the link is set, not when its page is
 * there, so every caller waits for something on that page.
 */
const follow = (page: Page, link: string) =>
  page.evaluate(link => {
    const {__preview} = globalThis as unknown as {__preview: {links: {set: (to: string) => void}}}
    __preview.links.set(link)
  }, link)

async function openLibrary(page: Page) {
  await follow(page, 'mirvak://library')
  await page.locator(COVER).first().waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openBook(page: Page) {
  await page.keyboard.press('Escape')
  // The reader that the cover opened has to be gone first. Otherwise the wait for `bookText` below
  // would be met by the old book.
  await page.getByTestId('bookText').waitFor({state: 'detached'})
  await follow(page, 'mirvak://library/book/red-sea')
  await page.getByTestId('bookText').waitFor()
  // The text can be there while the book is still opening, so both are waited for.
  await page.getByTestId('bookOpening').waitFor({state: 'detached'})
  await page.waitForTimeout(REST_MS)
}

async function openStyle(page: Page) {
  await page.getByTestId('v1Seat-shop').click()
  await page.getByTestId('shopProfileDoor').click()
  await page.getByTestId('to-StorefrontWindow').click()
  const store = page.getByTestId('storefrontWindow').frameLocator('iframe')
  // `measure` looks for this frame by its address and throws if there is none, so the shop's page
  // must have loaded before the colour is pressed.
  await store.locator('#section-1').waitFor()
  await page.getByTestId('openStyle').click()
  await page.locator(RED).waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openDesk(page: Page) {
  // Comes first in its way, on a fresh page, so there is nothing to leave.
  await page.getByLabel('You', {exact: true}).click()
  await page.getByRole('button', {name: 'Studio', exact: true}).click()
  await page.getByTestId('toDesk').click()
  await page.locator(DUTY).waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openMessages(page: Page) {
  await follow(page, 'mirvak://messages')
  await page.locator(CHAT).waitFor()
  await page.waitForTimeout(REST_MS)
}

async function openBooking(page: Page) {
  await follow(page, 'mirvak://service/surf-lesson/book')
  // No Monday of next month has passed yet, whatever the day on which this runs.
  await page.getByRole('button', {name: 'Next month', exact: true}).click()
  await page.waitForTimeout(REST_MS)
}

/** Three posts are open, and the film of the last is on its way for as long as they are. */
async function beginThread(page: Page, sandbox: Sandbox) {
  // The job belongs to amina, as whom this way is walked. The answer is set before the film is
  // picked, so that the first question about it already gets “encoding”.
  const jobStatus = {jobId: 'job', did: sandbox.accounts.amina.did, state: 'JOB_STATE_ENCODING'}
  sandbox.faults.next('app.zudi.video.getJobStatus', {body: {jobStatus}, times: 1000})
  await page.getByTestId('composerPrompt').first().click()
  for (const text of ['Boats', 'More boats']) {
    // Every post has a field of its own, with the newest last. The prompt opens the first, and
    // each turn fills the last and adds one: after “Boats” there are two, after “More boats”
    // three, the third still empty for the film.
    await page.getByTestId('composerTextInput').last().fill(text)
    await page.getByTestId('composerAddPost').click()
  }
  // The line that tells of it moves all the time, and stands under its own post alone.
  await page.getByTestId('composerTextInput').last().click()
  await pickFilm(page)
  await page.getByTestId('composerVideo').waitFor()
  await page.waitForTimeout(REST_MS)
}

/**
 * What is left out is filled in by `walk`: amina, and the main edition.
 */
interface Walk {
  way: readonly Press[]
  as?: string
  edition?: typeof MAIN_EDITION
}

/** Two people walk at a time, each with a sandbox and a page: by one alone it takes twice as long. */
const LANES: readonly (readonly Walk[])[] = [
  [{way: WAY}],
  [
    {way: STUDIO_WAY},
    {way: STYLE_WAY},
    {way: REGISTER_WAY, as: 'youssef'},
    {way: CARDS_WAY},
    {way: GAMES_WAY, edition: GAMES_EDITION},
    {way: LOBBY_WAY, edition: BOARD_EDITION},
  ],
]

/**
 * The order of the columns, for the heading and the rows alike.
 */
const FIGURES = ['done', 'answered', 'shown', 'complete', 'longest'] as const
const rowOf = (answer: Answer) => FIGURES.map(figure => Math.round(answer[figure]))

/**
 * How long the app takes to answer a finger on a slow phone, and to finish what was asked. `--rounds 3` measures
 * three times and takes the medians. With words, only the ways are gone that have a press with one in its name.
 */
export async function run(rounds = 1, words: readonly string[] = []) {
  // Part of a name is enough: “like” finds “like taken back” too. A way with one such press is
  // walked whole, since its presses build on each other.
  const isWanted = ({name}: Press) => !words.length || words.some(word => name.includes(word))
  const answers = new Map<string, Answer[]>()
  const missing = new Set<string>()
  tell('', FIGURES)
  const miss = (name: string, error: unknown) => {
    missing.add(name)
    tellMissing(name, error)
  }
  // Walks one way on a page of its own. It changes the settings of the sandbox it is given, so two
  // walks must not share one at the same time.
  const walk = async (sandbox: Sandbox, {way, as = 'amina', edition = MAIN_EDITION}: Walk) => {
    // Before the phone is opened, so that the page starts in the right edition.
    Object.assign(sandbox.settings, edition)
    const {page, close} = await within(30_000, () => openPhone(sandbox, {as, theme: 'light'}))
    const devtools = await page.context().newCDPSession(page)
    // Puts `presses` into the page, which `measure` calls for every press. It lives in the page as
    // it is now: loading the page anew would lose it.
    await page.evaluate(watchPresses)
    await settle(page)
    let isLost = false
    for (const press of way) {
      const {name, before, at} = press
      try {
        // If no picture is found, “picture away” is skipped as well, as its Escape would close
        // something else and lead the way astray. “video” has a place of its own, so from there it
        // goes on.
        if (isLost && !at) throw new NothingToPress('it goes on from the one before')
        if (before) await within(30_000, () => before(page, sandbox))
        // `measure` itself waits up to 10 seconds for an answer and then takes what there is so
        // far. The limit here has to be longer, or that would be lost.
        const answer = await within(20_000, () => measure(page, devtools, press))
        answers.set(name, [...(answers.get(name) ?? []), answer])
        tell(name, rowOf(answer))
        isLost = false
      } catch (error) {
        miss(name, error)
        // Only a press that was not made breaks the chain. After any other error, such as an
        // answer that never came, the next press is tried.
        isLost = error instanceof NothingToPress
      }
    }
    await close()
  }
  // One sandbox for the whole lane, with its walks one after another, because they change its
  // settings.
  const walkAll = async (lane: readonly Walk[]) => {
    const sandbox = await openSandbox()
    for (const one of lane.filter(({way}) => way.some(isWanted))) {
      // Comes here when the walk fails outside its presses, for example when the phone doesn't
      // open within 30 seconds. Every press of the way without a figure or a note is then noted
      // with that error, and the lane goes on.
      await walk(sandbox, one).catch(error => {
        for (const {name} of one.way) {
          if (!answers.has(name) && !missing.has(name)) miss(name, error)
        }
      })
    }
    await sandbox.close()
  }
  for (let round = 0; round < rounds; round++) {
    beginRound()
    // The lanes run together, but a new round begins only when both are through.
    await Promise.all(LANES.map(walkAll))
  }
  await closeBrowser()
  // Each name comes down to one answer, so `judge` needn't know of rounds. With 80, 95 and 120 ms
  // the median is 95; with an even number of rounds it is the higher of the middle two; with one
  // round it is that figure, rounded.
  judge(new Map([...answers].map(([name, rounds]) => [name, medians(rounds)])), rounds > 1)
  if (missing.size) console.log(`Not measured: ${[...missing].join(', ')}`)
}

function judge(answers: ReadonlyMap<string, Answer>, hasMedians: boolean) {
  // After a single round the same rows have been printed already.
  if (hasMedians) {
    tell('\nmedians', FIGURES)
    for (const [name, answer] of answers) tell(name, rowOf(answer))
  }
  const say = (what: string, isSo: boolean) => console.log(`${what}: ${isSo ? 'yes' : 'NO'}`)
  for (const [name, than] of Object.entries(NO_LATER)) {
    const one = answers.get(name)
    const other = answers.get(than)
    // Either may be absent, because it failed or its way wasn't asked for. Then nothing is said of
    // the pair.
    if (!one || !other) continue
    // If the other answers after 110 ms, this one passes with 126 and fails with 127.
    say(`“${name}” answers no later than “${than}”`, one.answered < other.answered + FRAME_MS)
  }
  const live = answers.get('live')
  const video = answers.get('video')
  if (live && video) {
    const what = 'A live’s picture moves at most twice as long after the tap as a video’s'
    // A video that moves after 300 ms allows the live 600.
    say(what, live.shown <= 2 * video.shown)
  }
  const restyled = answers.get('colour of a shop')
  if (restyled) {
    const what = `The shop’s page has its new colour within ${MOST_MS} ms of the tap`
    // Here `shown` runs from the lifting of the finger to the drawing of the page in the frame, as
    // `measure` puts it in for a press that restyles.
    say(what, restyled.shown <= MOST_MS)
  }
  const sayAll = (what: string, figure: 'done' | 'answered') => {
    // Exactly 100 ms is still in time. Every measured press is looked at, not just those that are
    // compared above.
    const late = [...answers].filter(([, answer]) => answer[figure] > MOST_MS)
    const names = late.map(([name]) => name).join(', ')
    console.log(`${what} within ${MOST_MS} ms: ${names ? `NO: ${names}` : 'yes'}`)
  }
  sayAll('The app has done its part of every answer', 'done')
  // A browser draws where the app runs, and is slowed down with it.
  sayAll('Every answer is drawn, too,', 'answered')
}

// Only when started by itself: whoever imports `run` doesn't set off a measurement.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  // `parseArgs` knows only text and switches, so the number is read as text and converted below.
  const options = {rounds: {type: 'string', default: '1'}} as const
  const {values, positionals} = parseArgs({options, allowPositionals: true})
  // What was given up may still be waiting for something.
  void run(Number(values.rounds), positionals).finally(() => process.exit())
}
