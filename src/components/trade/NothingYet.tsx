import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import type {IconComponent} from '@/components/icons/template'
import {Empty} from '@/components/notes/Empty'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** A buyer has nothing of a kind so far: the market is the way to it. */
export function NothingYet(props: {icon: IconComponent; sentence: string; children?: ReactNode}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <Empty
      {...props}
      action={{label: t`Go to the market`, onPress: () => navigation.navigate('Market')}}
      page
    />
  )
}
