import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {useIslandWhole} from '@/components/island/grow'
import {Island} from '@/components/island/Island'
import {ISLAND_SIDE} from '@/components/island/measures'
import {PLAYER_STAGE_H} from '@/components/player/PlayerStage'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {HubStackView} from '@/shell/hub/HubStackView'
import {openSpineAsk} from '@/state/assistant/island'
import {useInboxAsk, useTalking} from '@/state/messages/inbox-island/ask/useInboxAsk'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {changeField, focusField} from '@/state/messages/inbox-island/field'
import {
  closeSpineInbox,
  INBOX,
  type InboxSummons,
  inboxIslandProgress,
  setSpineInboxWhole,
  useSpineInboxOpen,
  useSpineInboxSummons,
} from '@/state/messages/inbox-island/inbox'
import {islandStage} from '@/state/messages/inbox-island/stage'
import {getInboxIsland, inboxIsland, useInboxStage} from '@/state/messages/inbox-island/view-state'
import {
  dropHubPage,
  HUB_HOME,
  type HubRoute,
  hubEntries,
  resetHubPages,
} from '@/state/shell/hub/entries'
import {AskWindow, makeSmall} from './AskWindow'
import {Foot} from './Foot'
import {HubPage, useHubTitle} from './HubPage'
import {InboxHome} from './InboxHome'
import {TABS_H} from './InboxTabs'
import {INBOX_BAR_H} from './InboxWholeBar'
import {FootSpace, REST_H} from './pages/Page'
import {ISLAND_ROW} from './peek/row'
import {IslandPlayerStage} from './player/IslandPlayer'
import {Stages} from './stages'

const HEAD_H = 64
const FIELD_SPACE = 64
/** The line that leads back to a conversation. */
const LINE_SPACE = 48

/** The user's conversations, news, orders and bookings, with a field that asks. It grows out of the bar. */
export function SpineInboxIsland() {
  const title = useHubTitle()
  const isOpen = useSpineInboxOpen()
  const isAside = shownChat.useValue(chat => chat?.isSmall === true)
  const isAsked = shownChat.useValue(chat => !!chat && !chat.isSmall)
  const isPlayer = useInboxStage() === 'player'
  const isCovered = islandStage.useValue() !== null || isPlayer
  const summons = useSpineInboxSummons()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [isWhole, setWhole] = useState(false)
  const [footH, setFootH] = useState(FIELD_SPACE)
  const [headH, setHeadH] = useState(HEAD_H + TABS_H)

  const close = () => {
    // A question that was begun stays in the field.
    if (getInboxIsland().searching) inboxIsland.endSearch()
    closeSpineInbox()
  }
  const {exit, opensFor, gone} = useExit(close)
  const room = window.height - insets.top - 12 - ISLAND_SIDE
  const forPeeks = room - HEAD_H - TABS_H - REST_H - FIELD_SPACE
  const mostPeeks = Math.max(1, Math.floor(forPeeks / ISLAND_ROW.LINE))
  return (
    <Island
      of={isOpen ? INBOX : null}
      name={INBOX}
      label={title}
      testID="inboxIsland"
      progress={inboxIslandProgress}
      onClose={close}
      becomesWhole
      height={
        (isPlayer ? PLAYER_STAGE_H : headH + REST_H) + FIELD_SPACE + (isAside ? LINE_SPACE : 0)
      }
      barH={isWhole ? INBOX_BAR_H : 0}
      onWhole={whole => {
        setWhole(whole)
        setSpineInboxWhole(whole)
        // Pulled down, the island shows its pages again.
        if (!whole) makeSmall()
      }}
      field={<Foot isWhole={isWhole} onHeight={setFootH} onClose={close} />}
    >
      {() => (
        <FootSpace value={footH}>
          <Summoned
            summons={summons}
            onOpened={opensFor}
            onGone={() => {
              setWhole(false)
              gone()
            }}
          />
          <View style={a.flex_1}>
            <View aria-hidden={isCovered} style={a.flex_1}>
              <HubStackView
                onHistory={() => {
                  close()
                  openSpineAsk(null, {vorn: true, drawer: true})
                }}
                exit={exit}
                window={isAsked && <AskWindow footSpace={footH} />}
                renderPage={({route}) =>
                  route.name === HUB_HOME ? (
                    <InboxHome isWhole={isWhole} mostPeeks={mostPeeks} onHeadHeight={setHeadH} />
                  ) : (
                    <HubPage route={route} footSpace={footH} />
                  )
                }
              />
            </View>
            <IslandPlayerStage />
            <Stages footSpace={footH} />
          </View>
        </FootSpace>
      )}
    </Island>
  )
}

/** Whoever opened the island for one of its pages has not seen the inbox below it: back closes the island. */
function useExit(close: () => void) {
  const [depth, setDepth] = useState(0)
  const isLeft = useRef(false)
  const leave = () => {
    isLeft.current = true
    close()
  }
  return {
    exit: depth > 0 ? {depth, leave} : undefined,
    opensFor: (page: string | null) => setDepth(page ? hubEntries().length - 1 : 0),
    gone() {
      // Until the island is closed, the page stays in it.
      if (isLeft.current && hubEntries().length - 1 === depth) dropHubPage()
      isLeft.current = false
      setDepth(0)
    },
  }
}

/** Each summons is carried out once: a later opening without one finds it here again. */
let served: InboxSummons | undefined
let heardAt = 0

/** What the island was opened with. */
function Summoned({
  summons,
  onOpened,
  onGone,
}: {
  summons: InboxSummons
  onOpened: (page: string | null) => void
  onGone: () => void
}) {
  const {askMirvak, openChat, expand} = useInboxAsk(useIslandWhole()?.expand)
  const startTalking = useTalking(text => askMirvak({text}))

  const isHere = useRef(false)
  const carryOut = useEffectEvent(() => {
    const {voice, voiceAt, accounts, search, typing, ask, page, pageSession} = summons
    if (voice && voiceAt !== heardAt) {
      heardAt = voiceAt
      void startTalking(voice === 'dictate' ? 'dictate' : 'talk')
    }
    // An open island takes up a voice request and nothing else.
    const isNew = !isHere.current && served !== summons
    isHere.current = true
    served = summons
    if (!isNew) return
    if (page) {
      const route = {name: page, ...(pageSession && {session: pageSession})} as HubRoute
      if (hubEntries().at(-1)?.route.name !== page) resetHubPages(route)
      expand()
    }
    onOpened(page)
    if (summons.openRoom) islandStage.set('rooms')
    if (accounts) islandStage.set('accounts')
    if (summons.openChat) void openChat(summons.openChat)
    if (search && !ask) {
      expand()
      inboxIsland.startSearch()
    }
    if (typing || (search && !ask)) focusField()
    if (ask) askMirvak(ask)
  })
  useEffect(() => {
    if (summons) carryOut()
  }, [summons])

  const leave = useEffectEvent(onGone)
  useEffect(
    () => () => {
      leave()
      changeField({note: null})
    },
    [],
  )
  return null
}
