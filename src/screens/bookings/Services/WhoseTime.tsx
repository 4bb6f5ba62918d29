import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {MIN_TAP} from '@/components/kit/tokens'
import {showNotice} from '@/components/NoticeSheet'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {Service} from '@/lib/bookings/api/services/record'
import {isolated} from '@/lib/strings/text'
import {useTakeOnMutation, useWhoseTime} from '@/state/bookings/useWhoseTime'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useDraftStoreKey, useScopedProjectId} from '@/state/studio/rooms/scope'

/**
 * Whose time is taken where nobody was named: a company that begins looks like somebody alone. It is said until they have
 * answered.
 */
export function WhoseTime({services}: {services: readonly Service[]}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const row = useRow()
  const {listed} = useReading()
  const navigation = useNavigationDeduped()
  const {mutateAsync: takeOn} = useTakeOnMutation()
  const {isBusy, once} = useOnce()
  const {nobodys, understood} = useWhoseTime(services, useDraftStoreKey(useScopedProjectId()))
  if (!nobodys) return null
  const count = nobodys.length

  const ask = async () => {
    const answer = await showNotice({
      title: t`Who does your services?`,
      body: count
        ? [
            listed(nobodys.map(({title}) => isolated(title))),
            t`Nobody is named for them, so two people can book the same hour.`,
          ]
        : t`Those by the hour take your time: while one is booked, nobody can book another.`,
      actions: [
        {key: 'me', label: t`I do all of it`, tone: 'strong'},
        {key: 'team', label: t`My team`, hint: t`Opens the team`},
      ],
    })
    if (answer === 'team') navigation.navigate('TeamRoom')
    if (answer !== 'me') return
    await attempt(async () => {
      if (count) await takeOn(nobodys)
      understood()
      Toast.show(t`Saved. They take your time, one after the other.`, {type: 'success'})
    }, Toast.showError)
  }
  const line = count
    ? t`${plural(count, {one: '# service can be booked while you are busy', other: '# services can be booked for the same hour'})}`
    : t`Your services take your time, one at a time`
  return (
    <Pressable
      testID="whoseTime"
      role="button"
      accessibilityLabel={line}
      accessibilityHint={t`Asks who does them`}
      disabled={isBusy}
      onPress={() => once(ask)}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        a.px_lg,
        {minHeight: MIN_TAP},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, text_contrast_medium]}>{line}</Text>
      <RowChevron />
    </Pressable>
  )
}
