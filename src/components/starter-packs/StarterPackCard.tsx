import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {SubtleHover} from '@/components/Link/SubtleHover'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints, useIsTextLarge, useTheme} from '@/components/theme'
import {isRecord} from '@/lib/records/starter-pack'
import {useStarterPackQuery} from '@/state/starter-packs/queries/query'
import {AvatarStack} from './AvatarStack'
import {type AnyStarterPackView, CreatorLine, useStarterPackLink} from './StarterPack'

const usePlaces = () => (useBreakpoints().gtPhone ? 11 : 8)

/** A starter pack with the faces of its people, for lists of packs. */
export function StarterPackCard({view}: {view: AnyStarterPackView}) {
  const lines = useIsTextLarge() ? 2 : 1
  const {t} = useLingui()
  const {row} = useReading()
  const numPending = usePlaces()
  const {to, label, precache} = useStarterPackLink({view})
  const {record, creator} = view
  // Lists of packs come without faces.
  const isWhole = 'listItemsSample' in view
  const read = useStarterPackQuery({uri: isWhole ? undefined : view.uri}).data
  const {listItemsSample: sample = [], list} = isWhole ? view : (read ?? {})
  if (!isRecord(record)) return null
  const link = {to, label, onPress: precache}
  return (
    <Link {...link} onHoverIn={precache} style={[a.w_full, a.rounded_md, a.overflow_hidden]}>
      {({hovered, pressed}) => (
        <Frame>
          <SubtleHover hover={hovered || pressed} native />
          <AvatarStack
            profiles={sample.slice(0, numPending).map(({subject}) => subject)}
            numPending={numPending}
            total={list?.listItemCount}
          />
          <View style={[row, a.w_full, a.align_center, a.gap_lg]}>
            <View style={[a.flex_1, {minWidth: 0}]}>
              <Text
                emoji
                numberOfLines={lines}
                style={[a.text_md, a.font_semi_bold, a.leading_snug]}
              >
                {record.name}
              </Text>
              <CreatorLine creator={creator} small />
            </View>
            {/* The card says the same. */}
            <Link
              {...link}
              aria-hidden
              size="small"
              color="secondary"
              style={[a.justify_center, a.z_50]}
            >
              <ButtonText>{t`Open`}</ButtonText>
            </Link>
          </View>
        </Frame>
      )}
    </Link>
  )
}

export function StarterPackCardSkeleton() {
  const {row} = useReading()
  return (
    <Frame>
      <AvatarStack profiles={[]} numPending={usePlaces()} />
      <View style={[row, a.w_full, a.align_center, a.justify_between]}>
        <View style={a.gap_xs}>
          <Bar width={180} height={18} />
          <Bar width={120} height={14} />
        </View>
        <Bar width={100} height={33} />
      </View>
    </Frame>
  )
}

const Frame = ({children}: {children: ReactNode}) => (
  <View
    style={[
      a.w_full,
      a.p_lg,
      a.gap_md,
      a.border,
      a.rounded_md,
      a.overflow_hidden,
      useTheme().atoms.border_contrast_low,
    ]}
  >
    {children}
  </View>
)

const Bar = (size: {width: number; height: number}) => (
  <View style={[a.rounded_sm, useTheme().atoms.bg_contrast_50, size]} />
)
