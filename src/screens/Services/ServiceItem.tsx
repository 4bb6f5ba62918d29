import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import type {IconComponent} from '@/components/icons/template'
import {Unarchive_Stroke2_Corner0_Rounded as Restore} from '@/components/icons/Unarchive'
import {useReading} from '@/components/kit/reading'
import * as Menu from '@/components/Menu'
import {SelectMark} from '@/components/seller-list/SelectMark'
import {servicePriceWords} from '@/components/service/words'
import {Status} from '@/components/studio-kit/Status'
import type {Tone} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/api/mirvak/bookings/archetype'
import type {Service, ServiceStatus} from '@/lib/api/mirvak/services/record'
import {shareProduct} from '@/lib/links/share'
import {listingLinkUrl} from '@/lib/links/store'
import {
  useArchiveServiceMutation,
  useRestoreServiceMutation,
  useUpdateServiceMutation,
} from '@/state/queries/services/services'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ServiceThumb} from './ServiceThumb'
import {canBePublished, useFormatDuration, useServiceShape, useServiceStatusLabels} from './shape'

interface Props {
  service: Service
  canEdit: boolean
  /** Nothing while nothing is being selected. */
  isSelected?: boolean
  onToggle: () => void
}

const TONES: Record<ServiceStatus, Tone> = {active: 'positive', draft: 'warning', archived: 'muted'}

/** A press opens it, or chooses it while others are chosen; a long one begins to choose. */
function usePresses({service, canEdit, isSelected, onToggle}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {id: serviceId} = service
  const open = () =>
    canEdit
      ? navigation.navigate('EditService', {serviceId})
      : navigation.navigate('ServiceDetail', {serviceId})
  const isSelecting = isSelected !== undefined
  return {
    role: isSelecting ? ('checkbox' as const) : ('button' as const),
    'aria-checked': isSelected,
    accessibilityHint: isSelecting ? '' : canEdit ? t`Opens the editor` : t`Opens its page`,
    onPress: isSelecting ? onToggle : open,
    onLongPress: canEdit ? onToggle : undefined,
  }
}

function useWords(service: Service) {
  const {t, i18n} = useLingui()
  const formatDuration = useFormatDuration()
  const labels = useServiceStatusLabels()
  const {badges, unitLabel, quoteOnly} = useServiceShape(service)
  const {status, durationMinutes} = service
  const amount = canBePublished(service)
    ? servicePriceWords(service, i18n, readServiceArchetype(service).bookingUnit)
    : t`No price yet`
  const duration = !unitLabel && durationMinutes ? formatDuration(durationMinutes) : ''
  return {
    amount,
    duration,
    status: {label: labels[status] ?? status, tone: TONES[status]},
    // Where the price says so already, a badge would say it again.
    badges: badges.filter(({key}) => key !== 'quotes' || !quoteOnly),
  }
}

export function ServiceRow(props: Props) {
  const {service, canEdit, isSelected} = props
  const {atoms} = useTheme()
  const {row} = useReading()
  const presses = usePresses(props)
  const {amount, duration, status, badges} = useWords(service)
  const details = [amount, duration].filter(Boolean).join(' · ')
  return (
    <View style={[row, a.align_center]}>
      <Pressable
        testID={`service-${service.id}`}
        {...presses}
        accessibilityLabel={[service.title, details, status.label].join(', ')}
        style={({pressed}) => [
          row,
          ...[a.flex_1, a.align_center, a.gap_md, a.px_lg, a.py_md],
          pressed && {opacity: 0.6},
        ]}
      >
        <View>
          <ServiceThumb service={service} size={64} />
          <SelectMark isSelected={isSelected} />
        </View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
            {service.title}
          </Text>
          <Text numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {details}
          </Text>
          <View style={[row, a.flex_wrap, {columnGap: 12, rowGap: 2}]}>
            <Status {...status} />
            {badges.map(({key, label, tone}) => (
              <Status key={key} label={label} tone={tone} />
            ))}
          </View>
        </View>
      </Pressable>
      {isSelected === undefined && (
        <View style={{paddingHorizontal: 8}}>
          <ServiceMenu service={service} canEdit={canEdit} />
        </View>
      )}
    </View>
  )
}

export function ServiceCell(props: Props) {
  const {service, canEdit, isSelected} = props
  const {atoms} = useTheme()
  const reading = useReading()
  const presses = usePresses(props)
  const {amount, status} = useWords(service)
  return (
    <View style={[a.flex_1, a.p_sm]}>
      <Pressable
        testID={`service-${service.id}`}
        {...presses}
        accessibilityLabel={[service.title, amount, status.label].join(', ')}
        style={({pressed}) => [a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <View>
          <ServiceThumb service={service} />
          <SelectMark isSelected={isSelected} />
        </View>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {service.title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {amount}
        </Text>
        <Status {...status} />
      </Pressable>
      {isSelected === undefined && (
        <View style={[a.absolute, {top: 14}, reading.atEnd(14)]}>
          <ServiceMenu service={service} canEdit={canEdit} isOverPicture />
        </View>
      )}
    </View>
  )
}

interface MenuProps {
  service: Service
  canEdit: boolean
  isOverPicture?: boolean
}

function ServiceMenu({service, canEdit, isOverPicture = false}: MenuProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const archive = useArchiveServiceMutation()
  const restore = useRestoreServiceMutation()
  const update = useUpdateServiceMutation()
  const {id, title, description, status} = service
  const change = (sent: Promise<unknown>, done: string) =>
    void sent.then(() => Toast.show(done), Toast.showError)
  const bringBack = () =>
    canBePublished(service)
      ? change(restore.mutateAsync(id), t`It can be booked again`)
      : change(update.mutateAsync({id, input: {status: 'draft'}}), t`It is a draft again`)
  const share = () =>
    void shareProduct({title, description, url: listingLinkUrl({kind: 'service', id})})
  return (
    <Menu.Root>
      <Menu.Trigger label={t`More about ${title}`}>
        {({props: {accessibilityLabel, ...trigger}}) => (
          <Button
            {...trigger}
            label={accessibilityLabel}
            size="small"
            variant={isOverPicture ? 'solid' : 'ghost'}
            color="secondary"
            shape="round"
            hitSlop={6}
          >
            <ButtonIcon icon={Dots} />
          </Button>
        )}
      </Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Group>
          {canEdit &&
            item(t`Edit`, Pencil, () => navigation.navigate('EditService', {serviceId: id}))}
          {/* Nobody else could open the link. */}
          {status === 'active' && item(t`Share`, Share, share)}
          {canEdit &&
            (status === 'archived'
              ? item(t`Restore`, Restore, bringBack)
              : item(t`Archive`, Archive, () =>
                  change(archive.mutateAsync(id), t`Nobody can book it now`),
                ))}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}

/** A function and no component: the menu parts the items that it finds itself. */
const item = (label: string, icon: IconComponent, onPress: () => void) => (
  <Menu.Item label={label} onPress={onPress}>
    <Menu.ItemText>{label}</Menu.ItemText>
    <Menu.ItemIcon icon={icon} />
  </Menu.Item>
)
