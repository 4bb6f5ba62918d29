/*
 * Draws a button that opens a menu of other apps, and shows the chosen one as a chip in the
 * button's place. The choice belongs to the parent: a press reports it through onChoose, and
 * nothing is shared from here.
 */
import {useLingui} from '@lingui/react/macro'
import {ArrowOutOfBoxModified_Stroke2_Corner2_Rounded as ShareOut} from '@/components/icons/ArrowOutOfBoxModified'
import * as Menu from '@/components/Menu'
import {atoms as a} from '@/components/theme'
import {SHARE_APPS, type ShareApp} from '@/lib/links/share-apps'
import {SettingChip} from '@/screens/composer/settings/SettingChip'
import {ToolbarButton} from '@/screens/composer/ToolbarButton'

interface Props {
  /** The one that gets a link to the reply. */
  chosen: ShareApp | undefined
  disabled: boolean
  onChoose: (app: ShareApp | undefined) => void
}

/** Chooses another app for the reply to go on to, once it is out. */
export function OtherApp({chosen, disabled, onChoose}: Props) {
  const {t} = useLingui()
  const menu = Menu.useMenuControl()
  const what = t`Share the reply in another app, too`
  // Shared by the chip and the plain button, so both open the same menu. The menu has no trigger
  // of its own and is opened through its control.
  const button = {testID: 'otherAppBtn', icon: ShareOut, disabled, onPress: menu.open}
  // Called without an app, it makes the item that takes the choice back: undefined equals an unset
  // chosen, so "Only here" is marked at first. The label is also the key, so no two apps may share
  // one.
  const choice = (label: string, app?: ShareApp) => (
    <Menu.Item key={label} label={label} selected={app === chosen} onPress={() => onChoose(app)}>
      <Menu.ItemText>{label}</Menu.ItemText>
      <Menu.ItemRadio selected={app === chosen} />
    </Menu.Item>
  )
  return (
    <>
      {chosen ? (
        <SettingChip {...button} hint={what} value={chosen.label} />
      ) : (
        <ToolbarButton {...button} label={what} />
      )}
      <Menu.Root control={menu}>
        <Menu.Outer>
          <Menu.LabelText style={[a.px_sm, {marginBottom: 4}]}>{what}</Menu.LabelText>
          {SHARE_APPS.map(app => choice(app.label, app))}
          {choice(t`Only here`)}
        </Menu.Outer>
      </Menu.Root>
    </>
  )
}
