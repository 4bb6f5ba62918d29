import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createLatest} from '@/base/latest'
import type {SetupPhoto} from '@/lib/assistant/api/setup'
import type {Project} from '@/lib/business/api/projects'
import {getAskComposer, setAskDraft} from '@/state/assistant/ask/composer'
import {ensureCloudConsent, hasCloudConsent} from '@/state/assistant/consent'
import {RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {queryClient} from '@/state/queries/client'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import type {TalkCore} from './core'
import {newKey} from './entry'
import type {Chosen} from './next'
import {photosLine, prepared, tellPhotos} from './photos-said'
import {newTurn, type SetupTurn} from './setup'

interface Options {
  /** The choices with which a set-up begins. */
  setupChoices: () => string[]
  /** Whether there is a business already. */
  hasOne: () => boolean
}

/** The turns by which a business is set up in the conversation. */
export function createSetupTurns(core: TalkCore, {setupChoices, hasOne}: Options) {
  const {store, change, say, isBusy} = core
  const turns = createLatest()
  /** The businesses that were there before the set-up in front began; nothing for one that was taken up again. */
  let before = (): readonly string[] | undefined => undefined

  const startSetup = (seed?: string | null) => {
    const isAnother = hasOne()
    const title = isAnother ? i18n._(msg`Another business`) : i18n._(msg`Your new shop`)
    core.begin({title, isInSetup: true})
    const text = isAnother
      ? i18n._(
          msg`Let’s start another business. The one you have stays as it is. What is the new one about?`,
        )
      : i18n._(msg`Let’s open your shop. What do you make or do?`)
    const mine = core.mine()
    const known = queryClient.getQueryData<Project[]>(RQKEY_PROJECTS)?.map(({id}) => id)
    before = () => (mine() ? known : undefined)
    const session = core.openSetup(undefined, sid => {
      if (!mine()) return
      // By this card the conversation finds its set-up again.
      change({unkept: {title, role: 'assistant', text, cards: [{type: 'setup', sid}]}})
      if (hasCloudConsent()) core.keepNow()
    })
    // A first word that waits for the way there would look like one that was not heard.
    session.open().catch(() => {})
    const ask = {question: '', choices: setupChoices()}
    say({role: 'assistant', text, setup: {steps: [], ask, failed: null}})
    if (seed?.trim()) void sendSetup(seed)
  }

  /** One turn of the set-up. Words that may not go out stand in the field again. */
  const sendSetup = async (given: string, photos: SetupPhoto[] = [], images?: string[]) => {
    const words = given.trim()
    if ((!words && !photos.length) || isBusy()) return
    const mine = core.mine()
    change({work: {steps: []}})
    const isAllowed = await ensureCloudConsent()
    if (!mine()) return
    if (!isAllowed) {
      change({work: null})
      if (words && !getAskComposer().draft) setAskDraft(words)
      return
    }
    const text = words || photosLine(photos.length)
    say({role: 'user', text, ...(images && {images})})
    // The first words that are kept stand behind the opening ones.
    await core
      .setup()
      ?.open()
      .catch(() => {})
    if (!mine()) return
    core.keepNow()
    core.keep('user', text)
    await runTurn(newTurn(words, photos))
  }

  const runTurn = async (turn: SetupTurn) => {
    const isWanted = turns.start()
    const mine = core.mine()
    change({turn, work: {steps: [], canStop: true}, answerKey: newKey()})
    const reply = await core.setup()?.send(turn, steps => {
      if (mine() && isWanted() && store.get().work) change({work: {steps, canStop: true}})
    })
    if (!mine() || !isWanted()) return
    if (reply) {
      const {steps, ask, failed} = reply
      const text = [reply.text, ask?.question].filter(Boolean).join('\n\n')
      const doors = failed === 'failed' ? 'again' : undefined
      core.tell({
        is: 'answered',
        said: {text, setup: {steps, ask, failed, before: before()}, doors},
      })
      if (text) core.keep('assistant', text)
      // A name or a price that was only said changes the shop, too.
      void refresh(queryClient, [RQKEY_PROJECTS, KEYS.storeProfile, KEYS.sellerProducts])
    }
    change({work: null})
  }

  const sendSetupPhotos = async (chosen: readonly Chosen[]) => {
    if (!chosen.length || isBusy()) return
    const mine = core.mine()
    change({work: {steps: []}})
    const photos = await prepared(chosen).catch(() => [])
    if (!mine()) return
    change({work: null})
    if (!photos.length) return void tellPhotos()
    await sendSetup(
      '',
      photos,
      chosen.map(({uri}) => uri),
    )
  }
  return {startSetup, sendSetup, runTurn, sendSetupPhotos}
}
