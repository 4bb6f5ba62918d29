import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet} from '@/components/MirvakSheet'
import type {FoodItem, FoodMenu} from '@/lib/food/api/records'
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

/** Everything that is changed of a menu. */
export function MenuSheet({page, menu, onClose}: Props) {
  const {t} = useLingui()
  // It keeps its page while it leaves, and each opening begins anew.
  const [opened, setOpened] = useState({page, times: 0})
  const [isPlacing, setPlacing] = useState(false)
  if (page && page !== opened.page) {
    setOpened({page, times: opened.times + 1})
    setPlacing(page.name === 'kitchen' && page.isPlacing)
  }
  const shown = opened.page
  const key = opened.times
  return (
    <MirvakSheet
      open={!!page}
      onClose={onClose}
      onBack={isPlacing ? () => setPlacing(false) : undefined}
      label={shown?.name === 'kitchen' ? t`Kitchen` : t`Menu`}
      resetKey={opened.times}
      testID="menuSheet"
    >
      {shown?.name === 'dish' && (
        <DishEditor
          key={key}
          onDone={onClose}
          dish={shown.dish}
          sectionId={shown.sectionId}
          menu={menu}
        />
      )}
      {shown?.name === 'quick' && <QuickPage key={key} dish={shown.dish} />}
      {shown?.name === 'kitchen' && (
        <KitchenPage key={key} onDone={onClose} isPlacing={isPlacing} onPlacing={setPlacing} />
      )}
      {shown?.name === 'rename' && <RenamePage key={key} onDone={onClose} menu={shown.menu} />}
    </MirvakSheet>
  )
}
