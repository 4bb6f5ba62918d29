import {useLingui} from '@lingui/react/macro'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Empty} from '@/components/notes/Empty'

interface Props {
  /** There are services, but none that was looked for. */
  hasAny: boolean
  canEdit: boolean
  onQuickStart: () => void
  onClearFilters: () => void
  onRefresh: () => void
}

export function ServicesEmpty({hasAny, canEdit, onQuickStart, onClearFilters, onRefresh}: Props) {
  const {t} = useLingui()
  if (hasAny) {
    return (
      <Empty
        icon={Glass}
        sentence={t`No service matches.`}
        action={{label: t`Show all`, onPress: onClearFilters}}
        page
      />
    )
  }
  if (!canEdit) {
    return (
      <Empty
        icon={Plus}
        sentence={t`This shop offers no services yet.`}
        action={{label: t`Refresh`, onPress: onRefresh}}
        page
      />
    )
  }
  return (
    <Empty
      icon={Plus}
      sentence={t`What can people book with you? A lesson, a haircut, a room for the night.`}
      action={{label: t`Add a service`, onPress: onQuickStart, primary: true}}
      page
    />
  )
}
