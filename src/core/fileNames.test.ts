import { fileNameIn } from './fileNames';

test.each([
  ['/uploads/attachments/My%20file.pdf?v=1', 'My file.pdf'],
  ['/a/50%off.png', '50%off.png'],
  ['/a/contract-%E2%80%AEfdp.zip', 'contract-fdp.zip'],
  ['https://drive.example/folder/work/', 'work'],
  ['', ''],
])('the file at %s is called "%s"', (address, name) => {
  expect(fileNameIn(address)).toBe(name);
});
