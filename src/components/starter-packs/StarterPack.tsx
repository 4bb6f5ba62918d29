/** A starter pack outside its own screen, and its pieces: `import * as StarterPack from '…/StarterPack'`. */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import type {StarterPackView, StarterPackViewBasic} from '@/atproto/lexicon/graph'
import {StarterPack as StarterPackIcon} from '@/components/icons/StarterPack'
import {useReading} from '@/components/kit/reading'
import {Link as PlainLink} from '@/components/Link/Link'
import {FadingImage} from '@/components/media/FadingImage'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {CARD_ASPECT_RATIO} from '@/components/theme/atoms'
import {makeStarterPackPath} from '@/lib/links/makers'
import {getStarterPackOgCard} from '@/lib/links/starter-pack'
import {isRecord} from '@/lib/records/starter-pack'
import {sanitizeHandle} from '@/lib/strings/handles'
import {precacheResolvedUri} from '@/state/feeds/queries/source/resolve-did'
import {useSession} from '@/state/session'
import {precacheStarterPack} from '@/state/starter-packs/queries/query'

export type AnyStarterPackView = StarterPackView | StarterPackViewBasic

/** Fewer than these say nothing about a starter pack. */
const JOINED_AT_LEAST = 50

interface CardProps {
  starterPack: AnyStarterPackView
  noIcon?: boolean
  noDescription?: boolean
}

export function Card({starterPack, noIcon = false, noDescription = false}: CardProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const {record, creator, joinedAllTimeCount = 0} = starterPack
  if (!isRecord(record)) return null
  return (
    <View style={[a.w_full, a.gap_md]}>
      <View style={[row, a.align_center, a.gap_md]}>
        {!noIcon && <StarterPackIcon width={40} gradient="sky" />}
        <View style={[a.flex_1, {minWidth: 0}]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {record.name}
          </Text>
          <CreatorLine creator={creator} />
        </View>
      </View>
      {!noDescription && Boolean(record.description) && (
        <Text emoji numberOfLines={3} style={[a.text_md, a.leading_snug]}>
          {record.description}
        </Text>
      )}
      {joinedAllTimeCount >= JOINED_AT_LEAST && (
        <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>
          <Joined count={joinedAllTimeCount} />
        </Text>
      )}
    </View>
  )
}

/** How many people came to the network with a pack. */
export function Joined({count}: {count: number}) {
  const {t} = useLingui()
  const joined = useFormatPostStatCount()(count)
  return t`${plural(count, {
    one: `${joined} person has joined with it`,
    other: `${joined} people have joined with it`,
  })}`
}

/** Whose pack it is. */
export function CreatorLine({
  creator,
  small = false,
}: Pick<AnyStarterPackView, 'creator'> & {small?: boolean}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const isMine = useSession().currentAccount?.did === creator.did
  const handle = sanitizeHandle(creator.handle, '@')
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <Text
      numberOfLines={lines}
      style={[small ? a.text_sm : a.text_md, a.leading_snug, text_contrast_medium]}
    >
      {isMine ? t`Starter pack by you` : t`Starter pack by ${handle}`}
    </Text>
  )
}

export function useStarterPackLink({view}: {view: AnyStarterPackView}) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {record, creator} = view
  const name = isRecord(record) ? record.name : undefined
  return {
    to: makeStarterPackPath(view),
    label: name === undefined ? t`Open the starter pack` : t`Open the starter pack “${name}”`,
    /** Its screen has something to draw at once. */
    precache() {
      precacheResolvedUri(queryClient, creator.handle, creator.did)
      precacheStarterPack(queryClient, view)
    },
  }
}

interface LinkProps {
  starterPack: AnyStarterPackView
  children: ReactNode
}

export function Link({starterPack, children}: LinkProps) {
  const {to, label, precache} = useStarterPackLink({view: starterPack})
  const {alignStart} = useReading()
  if (!isRecord(starterPack.record)) return null
  return (
    <PlainLink to={to} label={label} onPress={precache} style={[a.flex_col, alignStart]}>
      {children}
    </PlainLink>
  )
}

export const Default = ({starterPack}: {starterPack?: AnyStarterPackView}) =>
  starterPack && (
    <Link starterPack={starterPack}>
      <Card starterPack={starterPack} />
    </Link>
  )

/** Short, for a line that says more already. The app's own notices name the pack in their line. */
export const Notification = ({starterPack}: {starterPack?: AnyStarterPackView}) =>
  starterPack && (
    <Link starterPack={starterPack}>
      <Card starterPack={starterPack} noIcon noDescription />
    </Link>
  )

/** As a post carries it. */
export function Embed({starterPack}: {starterPack: AnyStarterPackView}) {
  const {atoms} = useTheme()
  if (!isRecord(starterPack.record)) return null
  return (
    <View style={[a.border, a.rounded_md, a.overflow_hidden, atoms.border_contrast_low]}>
      <Link starterPack={starterPack}>
        <FadingImage
          source={getStarterPackOgCard(starterPack)}
          style={[a.w_full, atoms.bg_contrast_25, {aspectRatio: CARD_ASPECT_RATIO}]}
        />
        <View style={[a.w_full, a.px_md, a.py_md]}>
          <Card starterPack={starterPack} />
        </View>
      </Link>
    </View>
  )
}
