/*
 * Draws the setup rows for the board and its pieces, each bound straight to the stored voz
 * settings. A pick goes out through setSigSettings and comes back through useSigSettings, so no
 * copy is held here. Both pages of the table sheet place these rows.
 */
import {useLingui} from '@lingui/react/macro'
import {HolesChoice, PiecesChoice} from '@/components/voz/kit/board-choices'
import {Segments} from '@/components/voz/kit/Segments'
import {IS_GAMES_APP} from '@/env'
import {setSigSettings, useSigSettings} from '@/state/voz/settings'

import {SetupLine} from './SetupLine'

/** What a match on this phone is played on, and with. */
export function BoardRows() {
  const {t} = useLingui()
  // The row for holes is drawn in the games app alone, yet holes is read either way. Each pick
  // sends just its own key, for example {board: 'wood'}.
  const {holes, board, pieces} = useSigSettings()
  return (
    <>
      {IS_GAMES_APP && (
        <SetupLine title={t`Holes in a row`}>
          <HolesChoice chosen={holes} onChoose={size => setSigSettings({holes: size})} />
        </SetupLine>
      )}
      <SetupLine title={t`The board`}>
        <Segments
          testID="sigBoardKind"
          label={t`The board`}
          choices={[
            {key: 'sand', name: t`Sand`},
            {key: 'wood', name: t`Wood`},
          ]}
          chosen={board}
          onChoose={kind => setSigSettings({board: kind})}
        />
      </SetupLine>
      <SetupLine title={t({message: 'Pieces', context: 'Of a board game'})}>
        <PiecesChoice chosen={pieces} onChoose={kind => setSigSettings({pieces: kind})} />
      </SetupLine>
    </>
  )
}
