import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {askFirst} from '@/components/Alert/ask-first'
import {MirvakSheet} from '@/components/MirvakSheet'
import type {FoodItem, FoodMenu} from '@/lib/api/mirvak/food/records'
import {DishEditor} from './DishEditor'
import {KitchenPage} from './KitchenPage'
import {QuickPage} from './QuickPage'
import {RenamePage} from './RenamePage'

/** What the sheet over the menu shows. */
export type Page =
  | {name: 'dish'; dish?: FoodItem; sectionId: string}
  | {name: 'quick'; dish: FoodItem}
  | {name: 'kitchen'; isPlacing: boolean}
  | {name: 'rename'; menu: FoodMenu}

interface Props {
  page?: Page
  /** The menu on the screen, whose sections a dish can stand in. */
  menu?: FoodMenu
  onClose: () => void
}

/** Everything that is changed of a menu. What was written is not lost by a swipe. */
export function MenuSheet({page, menu, onClose}: Props) {
  const {t} = useLingui()
  // It keeps its page while it leaves, and each opening begins anew.
  const [opened, setOpened] = useState({page, times: 0})
  const [isPlacing, setPlacing] = useState(false)
  if (page && page !== opened.page) {
    setOpened({page, times: opened.times + 1})
    setPlacing(page.name === 'kitchen' && page.isPlacing)
  }
  const isDirty = useRef(false)
  const onDirty = (now: boolean) => {
    isDirty.current = now
  }
  const close = () => {
    isDirty.current = false
    onClose()
  }
  const leave = async () => {
    const isSure =
      !isDirty.current ||
      (await askFirst({
        title: t`Discard your changes?`,
        message: t`What you have changed will be lost.`,
        ...{no: t`Keep writing`, yes: t`Discard`, isDestructive: true},
      }))
    if (isSure) close()
  }
  const shown = opened.page
  const key = opened.times
  const form = {onDirty, onDone: close}
  return (
    <MirvakSheet
      open={!!page}
      onClose={() => void leave()}
      onBack={isPlacing ? () => setPlacing(false) : undefined}
      label={shown?.name === 'kitchen' ? t`Kitchen` : t`Menu`}
      resetKey={opened.times}
      testID="menuSheet"
    >
      {shown?.name === 'dish' && (
        <DishEditor key={key} {...form} dish={shown.dish} sectionId={shown.sectionId} menu={menu} />
      )}
      {shown?.name === 'quick' && <QuickPage key={key} dish={shown.dish} />}
      {shown?.name === 'kitchen' && (
        <KitchenPage key={key} {...form} isPlacing={isPlacing} onPlacing={setPlacing} />
      )}
      {shown?.name === 'rename' && <RenamePage key={key} {...form} menu={shown.menu} />}
    </MirvakSheet>
  )
}
