const {put,area,mark,line,part,hidden,eyes,eye,disc,creature}=require('./kit');
const moon=(x,y,R,face)=>area('c1',disc(x,y,R),mark('c2',disc(x+R*.35,y-R*.3,R*.22),disc(x-R*.45,y+R*.4,R*.16),disc(x+R*.3,y+R*.5,R*.14)),{shade:12})+(face?mark('#3a2547',disc(x-R*.34,y-R*.1,5,8),disc(x+R*.16,y-R*.1,5,8))+area('#a3263f',disc(x-R*.08,y+R*.34,R*.2,R*.16),'',{shade:0,w:5}):'');
// The ring is drawn twice: its far half lies behind the toad.
const far='20,470 100,420 330,396 560,420 640,470! 600,470 540,446 330,426 120,446 60,470!',near='20,470! 60,470! 130,520 330,546 530,520 600,470! 640,470! 580,548 330,586 80,548';
const ring=(n,s)=>part(n,330,470,'Body',area('c10',s,mark('c11',s==near?'40,476! 110,534 330,566 550,534 620,476! 620,490! 550,550 330,580 110,550 40,490!':'0,0! 1,0! 1,1!'),{shade:0}));
const foot=(n,x,f)=>part(n,x,610,'Figure',area('c9',put('-50,-40 30,-50 60,0 90,24 70,40 40,30 10,46 -20,32 -60,40 -70,4',x,610,f,1),'',{shade:14}));
const view=b=>()=>{const o={open:.8,slant:.04,iris:'#6a5cf0',dark:'#160f3a',glint:'#d8d0ff',brow:.5};return[
  part('Crest',330,100,'Body',moon(b?420:470,90,50,!b)),ring('RingFar',far),
  foot('LegRight',470,1),
  part('EarRight',420,280,'Head',area('c9',disc(424,236,66,64),'',{shade:16})),part('EarLeft',240,280,'Head',area('c9',disc(b?250:228,240,66,64),'',{shade:16})),
  part('Body',330,620,'Figure',area('c9','110,470 130,350 220,270 330,250 440,270 530,350 550,470 500,580 330,630 160,580',mark('c3','80,330! 330,370 580,320! 580,350! 330,404 80,366!','90,540! 330,600 570,540! 570,580! 330,640 90,580!')+(b?mark('c2',disc(270,330,24,17),disc(430,440,34,26),disc(300,520,24,16)):mark('c2','140,440! 330,470 520,440! 500,540 330,560 160,540')),{shade:40,gloss:'150,400 180,330 240,290 206,344 176,406'})),
  part('Head',330,420,'Body',''),
  ...(b?[eye(196,238,18,38,o),part('Mouth',140,440,'Head',line(8,'120,430 150,448 190,448'))]:[
   part('Mouth',300,430,'Head',line(9,'150,410 220,446 320,452 430,440 500,404')),
   hidden(part('MouthOpen',300,430,'Head',area('#a3263f','146,400! 320,430 506,396! 470,500 320,540 190,500',mark('#ff8f8f','220,510 320,460 430,506 320,550'),{shade:0}))),
   hidden(part('MouthHurt',300,430,'Head',line(9,'150,436 200,416 250,438 300,416 350,438 400,416 450,436 496,416'))),
   mark('#3a2547',disc(280,350,7,5),disc(316,348,7,5))&&part('Nostrils',300,350,'Head',mark('#3a2547',disc(280,350,7,5),disc(316,348,7,5))),
   eyes([[216,236,38,41],[414,232,42,44]],o)]),
  ring('RingNear',near),foot('LegLeft',200,-1),
  part('WingRight',330,420,'Body',moon(b?40:640,330,36,0)),part('WingLeft',330,420,'Body',moon(b?650:20,b?340:350,44,0))]};
creature({name:'Orbitoad',note:'three moons; the one on top is telling it about its day.',colors:{c9:['#3f8a8a','#8ae0c8'],c1:'#f4f0e0',c2:'#d0e8d0',c3:'#2f5f7a',c10:['#d88ad0','#ffd0f0'],c11:['#8a5ad0','#c8a0ff']},density:385,feet:[330,652],head:{with:['Body'],small:{}},front:view(0),back:view(1)});
