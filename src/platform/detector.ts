import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { ScannedCode } from './scan'

// Its own default is a foreign host.
prepareZXingModule({ overrides: { locateFile: () => wasm } })
const detector = new BarcodeDetector()

/** The first QR or bar code in a picture or in what a camera shows. */
export async function findCode(source: ImageBitmapSource): Promise<ScannedCode | undefined> {
  const [code] = await detector.detect(source)
  return code && { result: code.rawValue, scanType: code.format.toUpperCase() }
}
