/*
 * Opens two sheets from one row of buttons. A button with the name of a rule set stores that name
 * and opens the match menu; a button with the name of a page opens the other sheet there. Each
 * sheet is steered by its page in local state, and closing sets that page to null.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import {type MoundPage, MoundSheet} from '@/components/voz/sheets/rules/MoundSheet'
import {type WorldPage, WorldSheet} from '@/components/voz/sheets/world/WorldSheet'
import {rulesFor} from '@/lib/voz/engine/rules'
import {Line} from '../pieces'

/**
 * The keys serve as button labels and React keys too, so they must differ from the names in
 * `WORLD_PAGES`. Two are also matched by name below: `Atshan` is shown as online and without a new
 * game, `Tagant` as passing.
 */
const RULES = {
  Sharib: rulesFor('tagant', {edition: 2, oct31: true, sharib: true}),
  Atshan: rulesFor('tagant', {edition: 2, oct31: true}),
  Tagant: rulesFor('tagant'),
  'Tagant, open': rulesFor('tagant', {openStart: true, firstEntry: true, holes: 21}),
  Adrar: rulesFor('adrar'),
}
const WORLD_PAGES: WorldPage[] = ['world', 'room', 'rules']

/** The menu of a match with each set of rules, and the sheet of the lobby's doors. */
export function Menus() {
  const [menu, setMenu] = useState<MoundPage | null>(null)
  // Never null, unlike the pages, because the sheet is given `RULES[set]` even while it is closed.
  const [set, setSet] = useState<keyof typeof RULES>('Sharib')
  const [world, setWorld] = useState<WorldPage | null>(null)
  const samples: [string, () => void][] = [
    ...(Object.keys(RULES) as (keyof typeof RULES)[]).map((name): [string, () => void] => [
      name,
      () => {
        // React batches both changes of one press, so the menu does not open with the rules of the
        // set before.
        setSet(name)
        setMenu('menu')
      },
    ]),
    ...WORLD_PAGES.map((page): [string, () => void] => [page, () => setWorld(page)]),
  ]
  return (
    <>
      <Line>
        {samples.map(([label, open]) => (
          <Button key={label} label={label} size="tiny" color="secondary" onPress={open}>
            <ButtonText>{label}</ButtonText>
          </Button>
        ))}
      </Line>
      <MoundSheet
        page={menu}
        rules={RULES[set]}
        onPage={setMenu}
        onClose={() => setMenu(null)}
        onNewGame={set === 'Atshan' ? undefined : () => setMenu(null)}
        passing={set === 'Tagant'}
        online={set === 'Atshan'}
      />
      <WorldSheet page={world} onClose={() => setWorld(null)} />
    </>
  )
}
