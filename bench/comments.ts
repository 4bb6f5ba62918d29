import {writeComments} from '../e2e/comments'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import {measure, medians, type Press} from './press/measure'
import {type Answer, watchPresses} from './press/watch'

const ROUNDS = 5
const FEW = 5
const MANY = 400
/** What two runs of the same thing differ by. */
const NOISE = 1.1
const BY = 'khadija'

const id = (name: string) => `[data-testid="${name}"]`
const HOME: Press = {name: 'Home', at: '[aria-label="Open Home"]', to: id('postText')}
const CHIP = `${id('homeFeed')} div:nth-child(2) > [role=tab]`
const FOLLOWING: Press = {name: 'feed', at: CHIP, to: `${CHIP}[aria-selected=true]`}
const ISLAND = id('commentsIsland')
const COMMENTS: Press = {
  name: 'comments',
  at: `[data-testid^="feedItem-by-${BY}."] ${id('replyBtn')}`,
  to: `${ISLAND} [aria-label="Reply to this comment"]`,
}

/** How long the same post at the same place takes to show its comments, when it has so many. */
async function open(count: number): Promise<Answer> {
  const sandbox = await openSandbox()
  try {
    await writeComments(sandbox, {by: BY, from: 'omar', text: 'Who is in?', count})
    const {page, close} = await openPhone(sandbox, {as: 'amina', theme: 'light'})
    const devtools = await page.context().newCDPSession(page)
    await page.evaluate(watchPresses)
    await settle(page)
    for (const press of [HOME, FOLLOWING]) await measure(page, devtools, press)
    // The panel's own code is there by the time that anybody presses.
    await measure(page, devtools, {name: 'others', at: id('replyBtn'), to: ISLAND})
    await measure(page, devtools, {name: 'away', key: 'Escape', to: `!${ISLAND}`})
    const answer = await measure(page, devtools, COMMENTS)
    await close()
    return answer
  } finally {
    await sandbox.close()
  }
}

/** A long discussion shows as soon as a short one. */
async function run() {
  const few: Answer[] = []
  const many: Answer[] = []
  // In turns, so that a busy moment of the machine meets both.
  for (let round = 0; round < ROUNDS; round++) {
    few.push(await open(FEW))
    many.push(await open(MANY))
  }
  await closeBrowser()
  const short = medians(few)
  const long = medians(many)
  console.table({[`${FEW} comments`]: short, [`${MANY} comments`]: long})
  const isSo = long.shown < short.shown * NOISE
  console.log(`${MANY} comments show no later than ${FEW}: ${isSo ? 'yes' : 'NO'}`)
}

void run()
