/*
 * Draws each name from the command line as a picture, shrinks it and pastes them all, five to a
 * row, into one PNG at the path given first.
 */
import {writeFile} from 'node:fs/promises'
import sharp from 'sharp'
import {drawPicture} from './draw'

/** Draws a contact sheet: `tsx sandbox/pictures/sheet.ts sheet.png "harbour dawn" "face amina" …` */
const [file, ...names] = process.argv.slice(2)
const columns = 5
const cell = 300

async function sheet() {
  const pictures = await Promise.all(
    names.map(async (name, index) => {
      // The index makes repeated names differ, so asking for one name twice gives two different
      // texts to draw from.
      const drawn = await drawPicture({name: `${name} ${index}`, width: 1000, height: 750})
      const input = await sharp(drawn)
        .resize(cell - 8)
        .toBuffer()
      const left = (index % columns) * cell
      const top = Math.floor(index / columns) * (cell * 0.75)
      return {input, left, top}
    }),
  )
  const height = Math.ceil(names.length / columns) * cell * 0.75
  const image = sharp({create: {width: columns * cell, height, channels: 3, background: '#fff'}})
  await writeFile(file, await image.composite(pictures).png().toBuffer())
}

void sheet()
