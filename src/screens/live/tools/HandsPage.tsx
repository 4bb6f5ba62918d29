import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Untouched} from '@/components/layer/Layer'
import {callOf} from '@/components/live/Speaker'
import {
  SHEET,
  SheetHead,
  SheetScroll,
  SheetSectionTitle,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {isOnStage, type LiveGuest} from '@/lib/live/api/streaming/guests'
import {
  useApproveGuestMutation,
  useKickGuestMutation,
  useRejectGuestMutation,
  useStreamGuestsQuery,
} from '@/state/live/queries/guests'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useIsAtRest} from '@/state/shell/layers'
import {Muted} from './Muted'

const isWaiting = ({status}: LiveGuest) => status === 'requested'

/** How many people have their hand up. */
export const useRaisedHands = (streamId: string | undefined) =>
  useStreamGuestsQuery(streamId).data?.filter(isWaiting).length ?? 0

/** Who wants to talk, who does, and who may not write. */
export function HandsPage({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const {data: guests, error, isFetching, refetch} = useStreamGuestsQuery(streamId)
  const {mutateAsync: approve} = useApproveGuestMutation()
  const {mutateAsync: reject} = useRejectGuestMutation()
  const {mutateAsync: kick} = useKickGuestMutation()
  // When a row goes, the next one comes under the finger.
  const press = useOnce({rests: 500})
  const waiting = guests?.filter(isWaiting) ?? []
  const talking = guests?.filter(isOnStage) ?? []
  // A hand that goes up or down moves the buttons of all others.
  const isAtRest = useIsAtRest(
    [waiting, talking]
      .flat()
      .map(({guestDid, status}) => guestDid + status)
      .join(),
  )
  return (
    <SheetScroll>
      <SheetHead title={t`Raised hands`} />
      {!guests &&
        (error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <View style={{paddingHorizontal: SHEET.SIDE}}>
            <Loading rows={3} leading="face" />
          </View>
        ))}
      {guests && !waiting.length && !talking.length && (
        <Empty sentence={t`Viewers who want to talk with you will appear here.`} />
      )}
      {waiting.length > 0 && <SheetSectionTitle title={t`Want to talk`} />}
      {waiting.map(({guestDid}) => (
        <GuestRow
          key={guestDid}
          did={guestDid}
          press={press}
          acts={[
            {label: t`Let speak`, isStrong: true, act: () => approve({streamId, guestDid})},
            {label: t`Not now`, act: () => reject({streamId, guestDid})},
          ]}
        />
      ))}
      {talking.length > 0 && <SheetSectionTitle title={t`On stage`} />}
      {talking.map(({guestDid}) => (
        <GuestRow
          key={guestDid}
          did={guestDid}
          press={press}
          acts={[{label: t`Take off stage`, act: () => kick({streamId, guestDid})}]}
        />
      ))}
      <Muted streamId={streamId} />
      {!isAtRest && <Untouched />}
    </SheetScroll>
  )
}

interface Act {
  label: string
  isStrong?: boolean
  act: () => Promise<unknown>
}

interface RowProps {
  did: string
  acts: Act[]
  /** One for all rows. */
  press: ReturnType<typeof useOnce>
}

function GuestRow({did, acts, press: {isBusy, once}}: RowProps) {
  const named = useNamed()
  const {row} = useReading()
  const {ink, ground, button, buttonInk} = useSheetInk()
  const {data} = useProfileQuery({did})
  const name = callOf(data)
  return (
    <View testID={`hand-${did}`} style={[row, a.align_center, a.gap_md, styles.row]}>
      <UserAvatar noBorder size={40} avatar={data?.avatar} name={name} />
      {/* Two buttons leave no room for a name beside them. */}
      <View
        style={[a.flex_1, a.gap_sm, acts.length < 2 && [row, a.align_center, a.justify_between]]}
      >
        <Text emoji numberOfLines={1} style={[a.flex_shrink, styles.name, {color: ink}]}>
          {name}
        </Text>
        <View style={[row, a.gap_sm]}>
          {acts.map(({label, isStrong, act}) => (
            <Pressable
              key={label}
              role="button"
              accessibilityLabel={named(label, name)}
              disabled={isBusy}
              hitSlop={{top: 6, bottom: 6}}
              onPress={() => once(() => act().catch(error => Toast.showError(error)))}
              style={({pressed}) => [
                a.align_center,
                a.justify_center,
                styles.button,
                {backgroundColor: isStrong ? ink : button},
                (pressed || isBusy) && {opacity: 0.6},
              ]}
            >
              <Text style={[a.text_sm, a.font_semi_bold, {color: isStrong ? ground : buttonInk}]}>
                {label}
              </Text>
            </Pressable>
          ))}
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  name: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '500'},
  button: {height: 34, borderRadius: 17, paddingHorizontal: 14},
})
