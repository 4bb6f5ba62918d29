import {useLingui} from '@lingui/react/macro'
import {servicePriceWords} from '@/components/bookings/service/words'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {Unarchive_Stroke2_Corner0_Rounded as Restore} from '@/components/icons/Unarchive'
import {ListingItem} from '@/components/shop/seller-list/ListingItem'
import type {RowMenuItem} from '@/components/shop/seller-list/RowMenu'
import type {Tone} from '@/components/studio-kit/tones'
import * as Toast from '@/components/Toast'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service, ServiceStatus} from '@/lib/bookings/api/services/record'
import {canBePublished} from '@/lib/bookings/service-form'
import {shareProduct} from '@/lib/links/share'
import {listingLinkUrl} from '@/lib/links/store'
import {
  useArchiveServiceMutation,
  useRestoreServiceMutation,
  useUpdateServiceMutation,
} from '@/state/bookings/queries/services/services'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ServiceThumb} from './ServiceThumb'
import {useFormatDuration, useServiceShape, useServiceStatusLabels} from './shape'

interface Props {
  service: Service
  canEdit: boolean
  isTile: boolean
  /** Nothing while nothing is being selected. */
  isSelected?: boolean
  onToggle: () => void
}

const TONES: Record<ServiceStatus, Tone> = {active: 'positive', draft: 'warning', archived: 'muted'}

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

export function ServiceItem({service, canEdit, isTile, isSelected, onToggle}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {amount, duration, status, badges} = useWords(service)
  const menu = useMenu(service, canEdit)
  const {id: serviceId, title} = service
  const openEditor = () => navigation.navigate('EditService', {serviceId})
  const openPage = () => navigation.navigate('ServiceDetail', {serviceId})
  const isOnSale = service.status === 'active'
  return (
    <ListingItem
      testID={`service-${serviceId}`}
      title={title}
      details={isTile ? amount : [amount, duration].filter(Boolean).join(' · ')}
      projectId={service.projectId}
      marks={[status, ...badges]}
      picture={size => <ServiceThumb service={service} size={size} />}
      isTile={isTile}
      hint={canEdit ? t`Opens the editor` : t`Opens its page`}
      // Its page is there while it is on sale.
      onOpen={canEdit ? openEditor : isOnSale ? openPage : undefined}
      menu={menu}
      isSelected={isSelected}
      onToggle={canEdit ? onToggle : undefined}
    />
  )
}

function useMenu(service: Service, canEdit: boolean): RowMenuItem[] {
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
  const edit = {
    label: t`Edit`,
    icon: Pencil,
    onPress: () => navigation.navigate('EditService', {serviceId: id}),
  }
  const share = {
    label: t`Share`,
    icon: Share,
    onPress: () =>
      void shareProduct({title, description, url: listingLinkUrl({kind: 'service', id})}),
  }
  const shelve = {
    label: t`Archive`,
    icon: Archive,
    onPress: () => change(archive.mutateAsync(id), t`Nobody can book it now`),
  }
  const unshelve = {label: t`Restore`, icon: Restore, onPress: bringBack}
  const reviews = {
    label: t`Reviews`,
    icon: Star,
    onPress: () => navigation.navigate('ServiceDetail', {serviceId: id}),
  }
  return [
    ...(canEdit ? [edit] : []),
    ...(status === 'active' ? [reviews, share] : []),
    ...(canEdit ? [status === 'archived' ? unshelve : shelve] : []),
  ]
}
