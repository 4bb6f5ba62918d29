import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import {ChevronBottom_Stroke2_Corner0_Rounded as ChevronDown} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as ChevronUp} from '@/components/icons/ChevronTop'
import {useReading} from '@/components/kit/reading'
import * as List from '@/components/List/Error'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {formatDuration} from '@/lib/bookings/durations'
import type {Playbook} from '@/lib/business/api/playbooks'
import {writePrice} from '@/lib/currency/currency'
import {cleanError} from '@/lib/errors/texts'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {usePlaybooksQuery} from '@/state/business/queries/playbooks'

interface Props {
  isBusy: boolean
  onUse: (key: string) => void
}

/** The ready-made businesses. A tap shows what is in one. */
export function PlaybookChooser({isBusy, onUse}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, isError, error, refetch} = usePlaybooksQuery()
  const [open, setOpen] = useState<string>()
  return (
    <View style={a.gap_lg}>
      <View style={a.gap_xs}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
          {t`Ready-made businesses`}
        </Text>
        <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {t`Services, prices and hours to begin with. Everything can be changed later.`}
        </Text>
      </View>
      {isError && !data && (
        <List.Error message={cleanError(error)} onRetry={() => void refetch()} />
      )}
      {!data && !isError && <Loading rows={5} />}
      {data && (
        <Surface>
          {data.map(playbook => {
            const {key = '', title = '', tagline} = playbook
            const isOpen = key === open
            const Chevron = isOpen ? ChevronUp : ChevronDown
            return (
              <View key={key}>
                <Row
                  testID={`playbook-${key}`}
                  title={title}
                  subtitle={tagline}
                  subtitleLines={2}
                  accessibilityLabel={[title, tagline].filter(Boolean).join('. ')}
                  accessibilityHint={isOpen ? t`Hides what is in it` : t`Shows what is in it`}
                  trailing={<Chevron size="sm" fill={atoms.text_contrast_medium.color} />}
                  onPress={() => setOpen(isOpen ? undefined : key)}
                />
                {isOpen && <Inside playbook={playbook} isBusy={isBusy} onUse={() => onUse(key)} />}
              </View>
            )
          })}
        </Surface>
      )}
    </View>
  )
}

function Inside({
  playbook,
  isBusy,
  onUse,
}: {
  playbook: Playbook
  isBusy: boolean
  onUse: () => void
}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {services = [], resources = [], defaultCurrency} = playbook
  const rooms = resources.filter(({kind}) => kind === 'room').length
  const lengthOf = ({bookingUnit, durationMinutes = 0}: (typeof services)[number]) =>
    bookingUnit === 'night' ? t`a night` : formatDuration(durationMinutes, i18n)
  return (
    <View style={[a.gap_md, a.px_lg, a.pb_lg]}>
      {services.map(service => (
        <View key={service.key} style={[reading.row, a.gap_md, a.align_center]}>
          <Text style={[a.flex_1, a.text_sm]}>{plainTitle(service.title ?? '')}</Text>
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {`${writePrice(service.price ?? 0, defaultCurrency)} · ${lengthOf(service)}`}
          </Text>
        </View>
      ))}
      {rooms > 0 && (
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>
          {t`${plural(rooms, {one: '# room', other: '# rooms'})}`}
        </Text>
      )}
      {!services.length && (
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>
          {t`A shop that is ready for your own things.`}
        </Text>
      )}
      <SendButton testID="playbookUse" label={t`Use this`} isBusy={isBusy} onPress={onUse} />
    </View>
  )
}
